namespace Zantor.Pools;

/// <summary>Lends out copies of a prototype. The copy that was returned last is taken first.</summary>
/// <param name="prototype">the object to copy; never lent out itself</param>
/// <param name="ownsMembers">whether the pool keeps track of members in use, so that <see cref="Clear"/> destroys them too</param>
public sealed class ObjectPool(IPoolable? prototype, bool ownsMembers = true)
{
    private readonly Stack<IPoolable> freeObjects = [];
    private readonly List<IPoolable> allObjects = [];

    /// <summary>Takes a member from the pool; null when the members are of another type.</summary>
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

    /// <summary>Makes copies until this many are waiting in the pool. Each is activated for a moment, so that its sprites are drawn in advance.</summary>
    public void Reserve(int count)
    {
        var woken = new List<IPoolable>();
        if (count > 0 && freeObjects.TryPop(out var known))
            woken.Add(known);
        for (var missing = count - freeObjects.Count - woken.Count; prototype != null && missing > 0; missing--)
            woken.Add(Make(prototype));

        // A copy can take objects from other pools while it is active. All copies are active at the same time here, so that those pools also make enough
        // objects for all.
        foreach (var member in woken)
            member.OnAllocate();
        foreach (var member in woken)
            Restore(member);
    }

    /// <summary>Returns a member to the pool. Does nothing when it was returned before or destroyed with its parent.</summary>
    public void Restore(IPoolable member)
    {
        if (member is Component { IsDestroyed: true })
            return;
        var wasActive = member.IsActive();
        member.OnRestore();
        if (wasActive)
            freeObjects.Push(member);
    }

    /// <summary>Destroys all members, even those in use.</summary>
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
