namespace Zantor.Pools;

/// <summary>Lends out copies of one prototype. The one given back last is the first to be taken again.</summary>
/// <param name="prototype">What members are copied from; never lent out itself.</param>
/// <param name="ownsMembers">Whether it keeps track of those in use, so that <see cref="Clear"/> ends them too.</param>
public sealed class ObjectPool(IPoolable? prototype, bool ownsMembers = true)
{
    private const int MostUnusedModes = 2;   // the lobby between two runs, and one more

    private readonly Stack<IPoolable> freeObjects = [];
    private readonly List<IPoolable> allObjects = [];
    private int unusedModes;

    /// <summary>Null when the members are of another type.</summary>
    public TResult? Allocate<TResult>()
        where TResult : class, IPoolable
    {
        if (prototype == null)
            throw new InvalidOperationException("Missing _object");
        if (!freeObjects.TryPop(out var member))
            member = Make(prototype);
        unusedModes = 0;
        member.OnAllocate();
        return member as TResult;
    }

    /// <summary>Makes members until so many are free. Also one that was there wakes for a moment, so that what it shows is made ready again.</summary>
    public void Reserve(int count)
    {
        var woken = new List<IPoolable>();
        if (count > 0 && freeObjects.TryPop(out var known))
            woken.Add(known);
        for (var missing = count - freeObjects.Count - woken.Count; prototype != null && missing > 0; missing--)
            woken.Add(Make(prototype));

        // All before any rests again: what each takes from another pool is then there as often as they are.
        foreach (var member in woken)
            member.OnAllocate();
        foreach (var member in woken)
            Restore(member);
    }

    /// <summary>Takes a member back. Doing so twice is harmless, and so is one that went down with its parent.</summary>
    public void Restore(IPoolable member)
    {
        if (member is Component { IsDestroyed: true })
            return;
        var wasActive = member.IsActive();
        member.OnRestore();
        if (wasActive)
            freeObjects.Push(member);
    }

    /// <summary>Ends the members in use. The others wait for the next mode; false when they need not.</summary>
    public bool EndMode()
    {
        var free = freeObjects.ToHashSet();
        foreach (var member in allObjects.Where(member => !free.Contains(member)).ToArray())
            member.Dispose();
        // What ended may have given others back, or have been given back itself before its turn came.
        var kept = freeObjects.Where(static member => member is not Component { IsDestroyed: true }).Reverse().ToArray();
        freeObjects.Clear();
        allObjects.Clear();
        allObjects.AddRange(kept);
        foreach (var member in kept)
            freeObjects.Push(member);
        return prototype is not SceneObject { OutlivesMode: false } && unusedModes++ < MostUnusedModes;
    }

    /// <summary>Ends all members, also those in use.</summary>
    public void Clear()
    {
        freeObjects.Clear();
        foreach (var member in allObjects)
            member.Dispose();
        allObjects.Clear();
    }

    private IPoolable Make(IPoolable model)
    {
        var member = model.Clone();
        if (ownsMembers)
            allObjects.Add(member);
        return member;
    }
}
