using Engine.Physics;

namespace Engine;

/// <summary>When in the frame a component's <see cref="Component.OnFrame"/> runs.</summary>
public enum FrameGroup
{
    World,
    Cameras,
    Views,
    Root,
}

/// <summary>
/// One piece of behaviour on an <see cref="Entity"/>. The engine calls only the hooks that a class overrides, on the
/// main thread; what a hook throws is logged and the game goes on.
/// </summary>
public abstract class Component
{
    private Entity? entity;
    private bool enabled = true;

    public Entity Entity => entity ?? throw new InvalidOperationException($"{GetType().Name} is not on an entity yet");

    public Transform Transform => Entity.Transform;

    /// <summary>The component's own switch. It also needs an active entity to run, see <see cref="IsLive"/>.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (value)
                GoLive();
            else
                EndLive();
        }
    }

    /// <summary>True while the component is enabled on an entity that is active in the hierarchy.</summary>
    public bool IsLive { get; private set; }

    public bool IsDestroyed { get; private set; }

    internal Entity? EntityOrNull => entity;

    /// <summary>The hooks that the class of this component overrides.</summary>
    internal Wanted Wanted { get; private set; }

    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; set; }

    protected internal virtual FrameGroup FrameGroup => FrameGroup.World;

    /// <summary>Called once, when the entity first becomes active, inside the call that activates it.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called each time the component starts running, after <see cref="OnCreated"/> of everything that became active with it.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the component's first frame.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnPhysicsStep() { }

    protected internal virtual void OnFrame(float frameTime) { }

    /// <summary>Called in each frame after all <see cref="OnFrame"/>, tweens and animators.</summary>
    protected internal virtual void OnAfterFrame(float frameTime) { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Called when a solid collider of this entity, or of the body on it, begins to touch another one.</summary>
    protected internal virtual void OnCollisionEnter(in Contact contact) { }

    /// <summary>Called in each later physics step while the two colliders touch.</summary>
    protected internal virtual void OnCollisionStay(in Contact contact) { }

    /// <summary>Called when a solid collider enters a trigger on this entity, or one of the two is switched on while inside.</summary>
    protected internal virtual void OnTriggerEnter(Collider other) { }

    /// <summary>Called in each later physics step while the collider is inside.</summary>
    protected internal virtual void OnTriggerStay(Collider other) { }

    /// <summary>Called when the collider has left the trigger or one of the two was switched off. The collider may be destroyed already.</summary>
    protected internal virtual void OnTriggerExit(Collider other) { }

    /// <summary>Called once, when the component is destroyed; not if <see cref="OnCreated"/> was never called.</summary>
    protected internal virtual void OnDestroyed() { }

    internal void Attach(Entity owner)
    {
        if (entity != null)
            throw new InvalidOperationException($"{GetType().Name} is already on {entity.Name}");
        entity = owner;
    }

    internal void Create()
    {
        if (IsCreated || IsDestroyed || entity is not { ActiveInHierarchy: true })
            return;
        IsCreated = true;
        Wanted = Hooks.WantedBy(GetType());
        entity.Wanted |= Wanted;
        Guard(static component => component.OnCreated());
    }

    internal void GoLive()
    {
        if (IsLive || IsDestroyed || !enabled || entity is not { ActiveInHierarchy: true })
            return;
        Create();
        if (!enabled || IsLive || entity is not { ActiveInHierarchy: true })
            return;   // the hook has switched the component off, or has already enabled it itself
        IsLive = true;
        Runtime.Current.Hooks.AddStart(this);
        JoinFrames();
        Guard(static component => component.OnEnabled());
    }

    internal void JoinFrames()
    {
        if (IsLive && entity?.Scene?.TryHold(this) != true)
            Runtime.Current.Hooks.AddFrames(this);
    }

    internal void EndLive()
    {
        if (!IsLive)
            return;
        IsLive = false;
        Runtime.Current.Hooks.Remove(this);
        Guard(static component => component.OnDisabled());
    }

    internal void Destroy()
    {
        if (IsDestroyed)
            return;
        EndLive();
        IsDestroyed = true;
        if (IsCreated)
            Guard(static component => component.OnDestroyed());
    }

    internal void Guard(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} on {entity?.Name}", exception);
        }
    }
}
