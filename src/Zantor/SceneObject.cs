using System.Numerics;

namespace Zantor;

/// <summary>
/// Base class of all objects that the game places in a scene. Subclasses override <see cref="Init"/>, <see cref="Tick"/> and
/// <see cref="Release"/>; pooled objects also <see cref="OnAllocate"/> and <see cref="OnRestore"/>.
/// </summary>
public abstract class SceneObject : Component, IPoolable
{
    private static int allocations;

    private TaskOwner tasks;
    private string? name;
    private bool isActive;
    private Func<string>? poolName;
    private int allocation;

    /// <summary>Whether pools and views may switch the entity on and off. Otherwise the object does this itself.</summary>
    protected virtual bool ControlsActivation => true;

    public Framework GetFramework() => Framework.GetInstance();

    /// <summary>The key of the object's pool, not the name of its entity.</summary>
    public virtual string? GetName() => name;

    public virtual void SetName(string? value) => name = value;

    public virtual bool IsActive() => isActive;

    public virtual void SetIsActive(bool active) => isActive = active;

    public virtual Vector3 GetPosition() => Transform.Position;

    /// <summary>Called once, when the object is first activated.</summary>
    protected virtual void Init() { }

    /// <summary>Called once a frame with the seconds of game time that it covers.</summary>
    protected virtual void Tick(float deltaTime) { }

    /// <summary>Called once, when the object is destroyed.</summary>
    protected virtual void Release() => CancelTasks();

    public virtual void OnAllocate()
    {
        if (ControlsActivation && !Entity.ActiveInHierarchy)
            Entity.SetActive(true);
        allocation = allocations++;
        Entity.NameLater(poolName ??= GetPoolName);
        SetIsActive(true);
    }

    public virtual void OnRestore()
    {
        CancelTasks();
        Entity.SetParent(null);
        if (ControlsActivation && Entity.ActiveInHierarchy)
            Entity.SetActive(false);
        Entity.NameLater(poolName ??= GetPoolName);
        SetIsActive(false);
    }

    /// <summary>Returns a copy of the whole entity at the same place, without a parent.</summary>
    public virtual IPoolable Clone()
    {
        var place = 0;
        while (Entity.Components[place] != this)
            place++;
        var copy = (SceneObject)Entity.CopyAlone().Components[place];
        copy.SetName(GetName());
        return copy;
    }

    public void Dispose() => Entity.Destroy();

    /// <summary>The distance to another object; the largest number when that one no longer exists.</summary>
    public float DistanceTo(SceneObject? other) =>
        other.Exists() ? DistanceToPoint(other.GetPosition()) : float.MaxValue;

    public float DistanceToPoint(Vector3 point) => Vector3.Distance(GetPosition(), point);

    /// <summary>
    /// Looks for a random place within a distance that can be reached on foot, at least nearly. Without success the position stays as it was.
    /// </summary>
    protected bool TryGetRandomNavPosition(ref Vector3 position, float radius)
    {
        const int Tries = 8;
        const float Tolerance = 0.5f;
        var runtime = Runtime.Current;
        var middle = new Vector2(position.X, position.Y);
        for (var i = 0; i < Tries; i++)
        {
            var candidate = middle + (runtime.Random.InsideUnitCircle() * radius);
            if (!runtime.Navigation.FindNearest(candidate, Tolerance, out _))
                continue;
            position = new Vector3(candidate, 0);
            return true;
        }
        return false;
    }

    /// <summary>A token that is cancelled when the object is destroyed, returned to its pool or cancels its tasks.</summary>
    protected CancellationToken GetCancellationToken() => tasks.GetToken();

    protected void CancelTasks() => tasks.Cancel();

    private string GetPoolName() => isActive ? $"{GetName()}_Allocated{allocation}" : $"{GetName()}_Restored";

    protected override void OnCreated() => Init();

    protected override void OnFrame(float frameTime) => Tick(frameTime);

    protected override void OnDestroyed() => Release();
}
