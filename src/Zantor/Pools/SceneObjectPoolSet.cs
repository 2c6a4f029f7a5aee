using System.Diagnostics.CodeAnalysis;

namespace Zantor.Pools;

/// <summary>Pools of scene objects, one for each template: heroes, monsters, shots, effects, pick-ups. They end with the mode.</summary>
public sealed class SceneObjectPoolSet
{
    private readonly Dictionary<string, ObjectPool> pools = [];
    private readonly HashSet<string> missed = [];

    /// <summary>
    /// Takes an object from its pool, at once if the key was used before. Null when the path is empty or "None", or the template is of
    /// another type; also, with an error in the log, when there is no such template.
    /// </summary>
    public Task<T?> Allocate<T>(string? path)
        where T : SceneObject
    {
        if (IsNothing(path))
            return Task.FromResult<T?>(null);
        try
        {
            return Task.FromResult(FindPool<T>(path)?.Allocate<T>());
        }
        catch (Exception exception)
        {
            return Task.FromException<T?>(exception);
        }
    }

    /// <summary>Prepares this many objects, so that none has to be made during a fight.</summary>
    public void Reserve<T>(string? path, int count)
        where T : SceneObject
    {
        if (!IsNothing(path))
            FindPool<T>(path)?.Reserve(count);
    }

    /// <summary>Takes an object and passes it to the callback, without letting the caller wait. The callback gets null when there is none.</summary>
    public void AllocateThen<T>(string? path, Action<T?>? callback)
        where T : SceneObject
    {
        async Task Run()
        {
            var allocated = await Allocate<T>(path);
            callback?.Invoke(allocated);
        }
        Run().Forget();
    }

    public void Restore<T>(T? obj)
        where T : SceneObject
    {
        if (!obj.Exists())
            return;
        if (obj.GetName() is { Length: > 0 } name && pools.TryGetValue(name, out var pool))
        {
            pool.Restore(obj);
            return;
        }
        obj.OnRestore();
        obj.Dispose();
    }

    /// <summary>Destroys all objects, even those in use. Called when a mode leaves.</summary>
    public void Clear()
    {
        // The pools are removed first, because destroyed objects may return others or ask for new ones.
        var ending = pools.Values.ToArray();
        pools.Clear();
        foreach (var pool in ending)
            pool.Clear();
    }

    private static bool IsNothing([NotNullWhen(false)] string? path) =>
        string.IsNullOrEmpty(path) || path.Equals("none", StringComparison.OrdinalIgnoreCase);

    private ObjectPool? FindPool<T>(string key)
        where T : SceneObject
    {
        if (pools.TryGetValue(key, out var pool))
            return pool;
        if (Runtime.Current.Assets.TryBuild(key) is not { } template)
        {
            if (missed.Add(key))
                Log.Error($"There is no template '{key}'");
            return null;
        }
        var prototype = template.Get<T>()
            ?? throw new InvalidOperationException($"The template '{key}' has no {typeof(T).Name}");
        prototype.SetName(key);
        pools.Add(key, pool = new ObjectPool(prototype));
        return pool;
    }
}
