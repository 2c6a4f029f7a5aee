namespace Zantor;

/// <summary>Base of the framework's objects that live outside scenes: activities, timers, actions, services.</summary>
public abstract class FrameworkObject : IPoolable
{
    private TaskOwner tasks;
    private string? name;
    private bool isActive;

    protected FrameworkObject() { }

    public Framework GetFramework() => Framework.GetInstance();

    /// <summary>The key of its pool.</summary>
    public virtual string? GetName() => name;

    public virtual void SetName(string? value) => name = value;

    public virtual bool IsActive() => isActive;

    public virtual void SetIsActive(bool active) => isActive = active;

    public virtual void OnAllocate() => SetIsActive(true);

    /// <summary>Whatever still waits in its name ends: the next who takes it would find it at work.</summary>
    public virtual void OnRestore()
    {
        CancelTasks();
        SetIsActive(false);
    }

    /// <summary>A shallow copy: what the fields refer to is shared.</summary>
    public virtual IPoolable Clone() => (IPoolable)MemberwiseClone();

    public virtual void Dispose() => CancelTasks();

    protected CancellationToken GetCancellationToken() => tasks.GetToken();

    protected void CancelTasks() => tasks.Cancel();
}
