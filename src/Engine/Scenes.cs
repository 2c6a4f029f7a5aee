namespace Engine;

public sealed class Scenes
{
    private readonly Assets assets;
    private readonly List<Scene> loaded = [];

    /// <param name="assets">contains the functions that build scenes</param>
    internal Scenes(Assets assets)
    {
        this.assets = assets;
        Persistent = new Scene("");
        _ = Persistent.Activate();
        loaded.Add(Persistent);
    }

    /// <summary>The scene that is never unloaded. Copies of templates and detached entities are kept in it.</summary>
    public Scene Persistent { get; }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Builds and activates a scene. When the task completes, all its entities have run their creation hooks.</summary>
    public async Task<Scene> Load(string key)
    {
        var build = assets.FindScene(key) ?? throw new KeyNotFoundException($"There is no scene '{key}'");
        await Wait.NextFrame();
        var scene = new Scene(key);
        try
        {
            await build(scene);
            do
                await Wait.ForTime();
            while (scene.TryAddWaiting());
        }
        catch
        {
            scene.Unload();
            throw;
        }
        loaded.Add(scene);
        await scene.Activate();
        return scene;
    }

    /// <summary>Destroys a scene and everything in it. Does nothing when it is already unloaded.</summary>
    public void Unload(Scene scene)
    {
        if (scene == Persistent)
            throw new InvalidOperationException("The scene that stays cannot be unloaded");
        if (loaded.Remove(scene))
            scene.Unload();
    }

    /// <summary>The first component of that class or interface in any loaded scene.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        foreach (var scene in loaded)
        {
            for (var i = 0; i < scene.Roots.Count; i++)
            {
                if (scene.Roots[i].GetInChildren<T>(includeInactive) is { } found)
                    return found;
            }
        }
        return null;
    }

    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (var scene in loaded)
        {
            for (var i = 0; i < scene.Roots.Count; i++)
                scene.Roots[i].GetAllInChildren(found, includeInactive);
        }
        return found;
    }

    public Entity? FindByName(string name)
    {
        foreach (var scene in loaded)
        {
            foreach (var root in scene.Roots)
            {
                if (root.Name == name)
                    return root;
                if (root.FindChild(name) is { } found)
                    return found;
            }
        }
        return null;
    }
}
