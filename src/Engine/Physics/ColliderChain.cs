namespace Engine.Physics;

/// <summary>
/// The colliders of one body, in the order in which they were added. Each one holds the next: with thousands of bodies, the two extra reads
/// of a list would take longer than all other work on them.
/// </summary>
internal struct ColliderChain
{
    private Collider? first;

    public readonly Enumerator GetEnumerator() => new(first);

    public void Add(Collider collider)
    {
        if (first == null)
        {
            first = collider;
            return;
        }
        var last = first;
        while (last.NextOfBody is { } next)
            last = next;
        last.NextOfBody = collider;
    }

    public void Remove(Collider collider)
    {
        if (first == collider)
        {
            first = collider.NextOfBody;
        }
        else
        {
            var before = first;
            while (before != null && before.NextOfBody != collider)
                before = before.NextOfBody;
            if (before != null)
                before.NextOfBody = collider.NextOfBody;
        }
        collider.NextOfBody = null;
    }

    public struct Enumerator(Collider? next)
    {
        public Collider Current { get; private set; } = null!;

        public bool MoveNext()
        {
            if (next == null)
                return false;
            (Current, next) = (next, next.NextOfBody);
            return true;
        }
    }
}
