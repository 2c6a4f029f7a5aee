namespace Zantor.Pools;

/// <summary>Lends out copies of one prototype. The one given back last is the first to be taken again.</summary>
/// <param name="prototype">What members are copied from; never lent out itself.</param>
/// <param name="ownsMembers">Whether it keeps track of those in use, so that <see cref="Clear"/> ends them too.</param>
public sealed class ObjectPool(IPoolable? prototype, bool ownsMembers = true)
{
    private readonly Stack<IPoolable> freeObjects = [];
    private readonly List<IPoolable> allObjects = [];

    /// <summary>Null when the members are of another type.</summary>
    public TResult? Allocate<TResult>()
        where TResult : class, IPoolable
    {
        if (prototype == null)
            throw new InvalidOperationException("Missing _object");
        if (!freeObjects.TryPop(out var member))
            member = Make(prototype);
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
