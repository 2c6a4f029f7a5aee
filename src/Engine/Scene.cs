namespace Engine;

/// <summary>A part of the world that comes and goes as a whole. The same key can be loaded several times.</summary>
public sealed class Scene
{
    private readonly List<Entity> roots = [];
    private readonly Queue<Func<Entity>> waiting = [];
    private List<Component>? waking;

    internal Scene(string key) => Key = key;

    public string Key { get; }

    /// <summary>True from the moment its entities come to life until it is unloaded.</summary>
    public bool IsLoaded { get; private set; }

    public IReadOnlyList<Entity> Roots => roots;

    /// <summary>Puts an entity at the root of this scene; in a loaded scene it comes to life inside this call.</summary>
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
    /// Adds what takes long to build, such as a view. While the scene is being loaded each is a step of its own (<see cref="Wait.ForTime"/>).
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

    /// <summary>Brings all its roots to life, one after the other. None of them has a frame before the last one lives.</summary>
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

    /// <summary>Answers whether the component has to wait until the whole scene is awake.</summary>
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
