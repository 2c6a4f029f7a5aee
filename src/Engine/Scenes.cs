using System.Diagnostics;

namespace Engine;

/// <summary>The scenes that make up the world at this moment.</summary>
public sealed class Scenes
{
    private const int BuiltInFrame = 3;
    private const double BuildingMilliseconds = 4;   // in each frame; a player sees when it is much more

    private readonly Assets assets;
    private readonly Clock? watched;
    private readonly List<Scene> loaded = [];
    private long frame;
    private double building;

    /// <param name="assets">has the functions that build scenes</param>
    /// <param name="watched">of a game that somebody looks at; without it scenes take the same number of frames on every machine</param>
    internal Scenes(Assets assets, Clock? watched)
    {
        (this.assets, this.watched) = (assets, watched);
        Persistent = new Scene("");
        Persistent.Activate();
        loaded.Add(Persistent);
    }

    /// <summary>The scene that never unloads. Copies of templates and detached entities live here.</summary>
    public Scene Persistent { get; }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Builds the scene and brings it to life; all its creation hooks have run when the task completes.</summary>
    public async Task<Scene> Load(string key, CancellationToken token = default)
    {
        var build = assets.FindScene(key) ?? throw new KeyNotFoundException($"There is no scene '{key}'");
        await Wait.NextFrame(token);
        var scene = new Scene(key);
        long start;
        try
        {
            await build(scene);
            start = Stopwatch.GetTimestamp();
            for (var count = 1; scene.TryAddWaiting(); count++)
            {
                NoteSince(start);
                if (watched == null ? count % BuiltInFrame == 0 : IsFrameFull)
                    await Wait.NextFrame(token);
                start = Stopwatch.GetTimestamp();
            }
            while (IsFrameFull)
                await Wait.NextFrame(token);
            token.ThrowIfCancellationRequested();
        }
        catch
        {
            scene.Unload();
            throw;
        }
        loaded.Add(scene);
        start = Stopwatch.GetTimestamp();
        scene.Activate();
        NoteSince(start);
        while (IsFrameFull)
            await Wait.NextFrame(CancellationToken.None);   // whoever has waited for the scene, which is there now, has much to do with it
        return scene;
    }

    // Several scenes may be loading at once.
    private bool IsFrameFull => watched != null && frame == watched.FrameNumber && building > BuildingMilliseconds;

    private void NoteSince(long start)
    {
        if (watched != null && frame != watched.FrameNumber)
            (frame, building) = (watched.FrameNumber, 0);
        building += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Ends the scene and all in it. A scene that is already gone is left alone.</summary>
    public void Unload(Scene scene)
    {
        if (scene == Persistent)
            throw new InvalidOperationException("The scene that stays cannot be unloaded");
        if (loaded.Remove(scene))
            scene.Unload();
    }

    /// <summary>The first component of that class or interface in all loaded scenes.</summary>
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
