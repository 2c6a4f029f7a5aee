namespace Zantor.Pools;

/// <summary>Pools of plain framework objects, one for each class, under the class's simple name.</summary>
public sealed class ObjectPoolSet
{
    private readonly Dictionary<string, ObjectPool> pools = [];

    /// <summary>Takes one from its pool. Null only when another class of the same simple name was there first.</summary>
    public T Allocate<T>()
        where T : FrameworkObject, new()
    {
        var key = NameOf<T>.Value;
        if (!pools.TryGetValue(key, out var pool))
        {
            var prototype = new T();
            prototype.SetName(key);
            // Not owned: what nobody gives back, such as many a timer, is left to the garbage collector.
            pools.Add(key, pool = new ObjectPool(prototype, ownsMembers: false));
        }
        return pool.Allocate<T>()!;
    }

    // The runtime forgets such names now and then, and would write them anew in the midst of a fight.
    private static class NameOf<T>
    {
        public static readonly string Value = typeof(T).Name;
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
