namespace Engine;

/// <summary>A part of the world that is loaded and unloaded as a whole. The same key can be loaded several times.</summary>
public sealed class Scene
{
    private readonly List<Entity> roots = [];
    private readonly Queue<Func<Entity>> waiting = [];
    private List<Component>? waking;

    internal Scene(string key) => Key = key;

    public string Key { get; }

    /// <summary>True from the moment when its entities are activated until it is unloaded.</summary>
    public bool IsLoaded { get; private set; }

    public IReadOnlyList<Entity> Roots => roots;

    /// <summary>Puts an entity at the root of this scene. If the scene is loaded, the entity is activated inside this call.</summary>
    public Entity Add(Entity entity)
    {
        if (entity.Parent != null || entity.Scene != null)
            throw new InvalidOperationException($"{entity.Name} already has a place");
        AddRoot(entity);
        entity.EnterScene(this);
        entity.RefreshActivity();
        return entity;
    }

    /// <summary>
    /// Adds an entity that takes long to build, such as a view. While the scene is being loaded, each of them is a step of its own
    /// (<see cref="Wait.ForTime"/>).
    /// </summary>
    public void AddLater(Func<Entity> build)
    {
        if (IsLoaded)
            Add(build());
        else
            waiting.Enqueue(build);
    }

    internal bool TryAddWaiting()
    {
        if (!waiting.TryDequeue(out var build))
            return false;
        Add(build());
        return true;
    }

    internal void AddRoot(Entity entity) => roots.Add(entity);

    internal void RemoveRoot(Entity entity) => roots.Remove(entity);

    internal int IndexOfRoot(Entity entity) => roots.IndexOf(entity);

    /// <summary>Activates all root entities, one after another. None of them runs a frame before the last one is active.</summary>
    internal async Task Activate()
    {
        (IsLoaded, waking) = (true, []);
        foreach (var root in roots.ToArray())
        {
            root.RefreshActivity();
            await Wait.ForTime();
        }
        var awake = waking;
        waking = null;
        foreach (var component in awake)
            component.JoinFrames();
    }

    /// <summary>While the scene is being activated, lets the component wait for its first frame until all of it is active, and returns true.</summary>
    internal bool TryHold(Component component)
    {
        waking?.Add(component);
        return waking != null;
    }

    internal void Unload()
    {
        while (roots.Count > 0)
            roots[^1].Destroy();
        IsLoaded = false;
    }
}
