namespace Engine.Physics;

/// <summary>
/// The colliders and the body of one entity. When the entity's position, layer or parent changes it marks this node, and the world updates
/// only marked nodes before the next step or query.
/// </summary>
internal sealed class PhysicsNode(Entity entity, PhysicsWorld world)
{
    private readonly List<Collider> colliders = [];
    private Rigidbody? body;
    private bool isStale;

    /// <summary>The body that moves this entity: its own, or that of the nearest parent that has one.</summary>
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
        if (body != null && world.Writing == null)
            body.IsPut = true;
        if (Mover == null || Mover != world.Writing)
            MarkStale();
    }

    /// <summary>Called when a component of the entity starts listening to contacts.</summary>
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
