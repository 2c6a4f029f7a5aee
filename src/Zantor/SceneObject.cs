using System.Numerics;

namespace Zantor;

/// <summary>
/// Base of everything that the game places in a scene. Subclasses override <see cref="Init"/>, <see cref="Tick"/> and
/// <see cref="Release"/>; what comes from a pool also overrides <see cref="OnAllocate"/> and <see cref="OnRestore"/>.
/// </summary>
public abstract class SceneObject : Component, IPoolable
{
    private static int allocations;

    private TaskOwner tasks;
    private string? name;
    private bool isActive;
    private Func<string>? poolName;
    private int allocation;

    /// <summary>Whether pools and views switch the entity itself on and off.</summary>
    protected virtual bool ControlsActivation => true;

    public Framework GetFramework() => Framework.GetInstance();

    /// <summary>The key of its pool, not the name of the entity.</summary>
    public virtual string? GetName() => name;

    public virtual void SetName(string? value) => name = value;

    public virtual bool IsActive() => isActive;

    public virtual void SetIsActive(bool active) => isActive = active;

    public virtual Vector3 GetPosition() => Transform.Position;

    /// <summary>Once, when the object comes to life.</summary>
    protected virtual void Init() { }

    /// <summary>Once a frame, with the seconds of game time that it covers.</summary>
    protected virtual void Tick(float deltaTime) { }

    /// <summary>Once, when the object is destroyed.</summary>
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

    /// <summary>A copy of the whole entity at the same place, without a parent.</summary>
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

    /// <summary>The distance between the two, or the largest number when the other is gone.</summary>
    public float DistanceTo(SceneObject? other) =>
        other.Exists() ? DistanceToPoint(other.GetPosition()) : float.MaxValue;

    public float DistanceToPoint(Vector3 point) => Vector3.Distance(GetPosition(), point);

    /// <summary>Looks for a place at random, so far away at most, that a walker can nearly reach. When it finds none, the position stays.</summary>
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

    /// <summary>Ends the object's waits when it is destroyed, goes back to its pool or cancels its tasks.</summary>
    protected CancellationToken GetCancellationToken() => tasks.GetToken();

    protected void CancelTasks() => tasks.Cancel();

    private string GetPoolName() => isActive ? $"{GetName()}_Allocated{allocation}" : $"{GetName()}_Restored";

    protected override void OnCreated() => Init();

    protected override void OnFrame(float frameTime) => Tick(frameTime);

    protected override void OnDestroyed() => Release();
}
