namespace Zantor.Pools;

/// <summary>Pools of plain framework objects, one for each class, by the class's simple name.</summary>
public sealed class ObjectPoolSet
{
    private readonly Dictionary<string, ObjectPool> pools = [];

    /// <summary>Takes an object from its pool. Null only when another class with the same simple name already has a pool.</summary>
    public T Allocate<T>()
        where T : FrameworkObject, new()
    {
        var key = typeof(T).Name;
        if (!pools.TryGetValue(key, out var pool))
        {
            var prototype = new T();
            prototype.SetName(key);
            // The pool does not remember objects in use: timers, for example, are often never returned, and the garbage collector has to find them.
            pools.Add(key, pool = new ObjectPool(prototype, ownsMembers: false));
        }
        return pool.Allocate<T>()!;
    }

    public void Restore<T>(T? obj)
        where T : FrameworkObject
    {
        if (obj == null)
            return;
        if (obj.GetName() is { } name && pools.TryGetValue(name, out var pool))
        {
            pool.Restore(obj);
            return;
        }
        obj.OnRestore();
        obj.Dispose();
    }
}
