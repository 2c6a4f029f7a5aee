namespace Engine.Physics;

/// <summary>
/// What physics has on one entity. The entity tells it when its place, layer or parent changes; the world then looks at
/// it again before the next step or query, and at nothing else.
/// </summary>
internal sealed class PhysicsNode(Entity entity, PhysicsWorld world)
{
    private readonly List<Collider> colliders = [];
    private Rigidbody? body;
    private bool isStale;

    /// <summary>The body that moves this entity: its own, or the nearest of its parents.</summary>
    public Rigidbody? Mover { get; private set; }

    public static PhysicsNode Of(Entity entity) =>
        entity.PhysicsNode ??= new PhysicsNode(entity, Runtime.Current.Physics);

    public void Add(Collider collider)
    {
        colliders.Add(collider);
        MarkStale();
    }

    public void Remove(Collider collider)
    {
        colliders.Remove(collider);
        MarkStale();
    }

    public void SetBody(Rigidbody? own)
    {
        body = own;
        MarkStale();
    }

    public void OnMoved()
    {
        if (Mover == null || Mover != world.Writing)
            MarkStale();
    }

    /// <summary>Its own colliders and those that its body moves have somebody to tell from now on.</summary>
    public void OnHeard()
    {
        MarkStale();
        body?.MarkColliders();
    }

    public void MarkStale()
    {
        if (isStale)
            return;
        isStale = true;
        world.AddStale(this);
    }

    public void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        if (entity.IsDestroyed)
            return;
        Mover = body ?? entity.Parent?.GetInParents<Rigidbody>();
        body?.TakePlace();
        foreach (var collider in colliders)
            collider.Refresh(Mover);
    }
}
