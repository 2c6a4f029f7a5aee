namespace Zantor;

/// <summary>Base class of framework objects that are not part of a scene: activities, timers, actions, services.</summary>
public abstract class FrameworkObject : IPoolable
{
    private TaskOwner tasks;
    private string? name;
    private bool isActive;

    protected FrameworkObject() { }

    public Framework GetFramework() => Framework.GetInstance();

    /// <summary>The key of the object's pool.</summary>
    public virtual string? GetName() => name;

    public virtual void SetName(string? value) => name = value;

    public virtual bool IsActive() => isActive;

    public virtual void SetIsActive(bool active) => isActive = active;

    public virtual void OnAllocate() => SetIsActive(true);

    /// <summary>Ends the routines of this object, so that they don't go on when it is taken from the pool again.</summary>
    public virtual void OnRestore()
    {
        CancelTasks();
        SetIsActive(false);
    }

    /// <summary>Returns a shallow copy: objects that the fields refer to are shared.</summary>
    public virtual IPoolable Clone() => (IPoolable)MemberwiseClone();

    public virtual void Dispose() => CancelTasks();

    protected CancellationToken GetCancellationToken() => tasks.GetToken();

    protected void CancelTasks() => tasks.Cancel();
}
