using System.Numerics;

namespace Engine.Physics;

public enum BodyKind
{
    /// <summary>Moves, is pushed and stopped.</summary>
    Dynamic,

    /// <summary>Moves as told, pushes and is not pushed.</summary>
    Kinematic,

    Static,
}

public enum ForceMode
{
    /// <summary>Works during the next step, as a push that goes on.</summary>
    Force,

    /// <summary>Changes the speed at once, as a blow does.</summary>
    Impulse,
}

/// <summary>
/// Moves its entity by velocity and forces, and stops it at what is solid. Its colliders sit on its own entity or below.
/// One that has only triggers flies freely and costs next to nothing.
/// </summary>
public sealed class Rigidbody : Component
{
    private const float RestSpeed = 0.01f;
    private const float NoticedMove = 0.1f;

    private BodyKind kind;
    private float mass = 1;
    private bool freezeRotation;
    private bool simulated = true;
    private SolidBody? solid;
    private ColliderChain colliders;
    private float inertia = 0.1f;

    private Vector2 position, positionBefore, shownPosition;
    private float angle, angleBefore, shownAngle;
    private Vector2 velocity, force, steering;
    private float angularVelocity, torque;
    private Vector2? moveTarget;
    private Vector2 noticedPlace;   // walkers find their ways as if it stood there
    private bool isBetweenSteps;

    public BodyKind Kind
    {
        get => kind;
        set
        {
            kind = value;
            RefreshMass();
        }
    }

    public float Mass
    {
        get => mass;
        set
        {
            mass = value;
            RefreshMass();
        }
    }

    public bool FreezeRotation
    {
        get => freezeRotation;
        set
        {
            freezeRotation = value;
            if (value)
                angularVelocity = 0;
            RefreshMass();
        }
    }

    /// <summary>The share of speed that is lost in a second, roughly; without it a pushed body never stops.</summary>
    public float LinearDamping { get; set; }

    public float AngularDamping { get; set; } = 0.05f;

    /// <summary>Switched off, it stays where it is put, and no query, contact or trigger meets its colliders.</summary>
    public bool Simulated
    {
        get => simulated;
        set
        {
            if (simulated == value)
                return;
            simulated = value;
            foreach (var collider in Colliders)
                collider.Entity.PhysicsNode?.MarkStale();
        }
    }

    /// <summary>World units a second; exactly 0 when it has come to rest.</summary>
    public Vector2 Velocity
    {
        get => velocity;
        set => velocity = value;
    }

    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float AngularVelocity
    {
        get => angularVelocity;
        set => angularVelocity = value;
    }

    /// <summary>Where it stands since the last step, or where its entity has been put since.</summary>
    public Vector2 Position
    {
        get
        {
            if (Runtime.Current.Physics.HasStale)
                EntityOrNull?.PhysicsNode?.Refresh();
            return position;
        }
    }

    internal ref ColliderChain Colliders => ref colliders;

    internal int ListIndex { get; set; }

    internal bool IsListedSolid { get; set; }

    internal bool HasShapes => solid is { HasShapes: true };

    internal SolidBody Solid
    {
        get
        {
            if (solid != null)
                return solid;
            solid = new SolidBody(this);
            solid.SetPlace(new Vector3(position, 0), angle);
            return solid;
        }
    }

    internal bool IsAtWork => IsLive && simulated;

    public void AddForce(Vector2 push, ForceMode mode = ForceMode.Force)
    {
        if (kind != BodyKind.Dynamic)
            return;
        if (mode == ForceMode.Impulse)
            velocity += push / mass;
        else
            force += push;
    }

    public void AddTorque(float turn, ForceMode mode = ForceMode.Force)
    {
        if (kind != BodyKind.Dynamic || freezeRotation)
            return;
        if (mode == ForceMode.Impulse)
            angularVelocity += turn / inertia * (180 / MathF.PI);
        else
            torque += turn;
    }

    public void ClearForce() => force = Vector2.Zero;

    public void ClearTorque() => torque = 0;

    /// <summary>The next step takes it there, as far as nothing solid is in the way. Its velocity stays what it was.</summary>
    public void MovePosition(Vector2 target) => moveTarget = target;

    /// <summary>A speed that is added in the next step only; blows and their damping go on beside it.</summary>
    public void Steer(Vector2 speed) => steering = speed;

    protected internal override void OnEnabled()
    {
        (shownPosition, shownAngle) = (new Vector2(float.NaN), float.NaN);
        PhysicsNode.Of(Entity).SetBody(this);
        Runtime.Current.Physics.Bodies.Add(this);
    }

    protected internal override void OnDisabled()
    {
        PhysicsNode.Of(Entity).SetBody(null);
        Runtime.Current.Physics.Bodies.Remove(this);
        foreach (var collider in Colliders)
        {
            collider.Entity.PhysicsNode?.MarkStale();
            collider.Watch();
        }
        (velocity, angularVelocity, force, torque) = (Vector2.Zero, 0, Vector2.Zero, 0);
        (moveTarget, steering, isBetweenSteps) = (null, Vector2.Zero, false);
    }

    protected internal override void OnDestroyed()
    {
        foreach (var collider in Colliders)
            collider.Refresh(null);   // they outlive it when it alone is taken from its entity
        solid?.Destroy();
        solid = null;
    }

    /// <summary>Goes where the game has put the entity, if it has.</summary>
    internal void TakePlace()
    {
        var place = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (place == shownPosition && Transform.Angle == shownAngle)
            return;
        (position, positionBefore, shownPosition) = (place, place, place);
        angle = angleBefore = shownAngle = Transform.Angle;
        isBetweenSteps = false;
        solid?.SetPlace(new Vector3(position, 0), angle);
        ReportMove();
    }

    internal void RefreshMass()
    {
        if (EntityOrNull == null)
            return;
        if (IsLive)
            Runtime.Current.Physics.Bodies.Sort(this);
        var spread = 0f;
        foreach (var collider in Colliders)
            spread = MathF.Max(spread, Spread(collider.WorldShape));
        inertia = mass * (spread > 0 ? spread : 0.1f);
        solid?.SetKind(kind, mass, inertia, freezeRotation);
    }

    internal void BeforeStep(float stepTime)
    {
        (positionBefore, angleBefore) = (position, angle);
        if (!simulated || kind == BodyKind.Static)
            return;
        if (kind == BodyKind.Dynamic)
        {
            velocity = (velocity + force / mass * stepTime) / (1 + stepTime * LinearDamping);
            angularVelocity = (angularVelocity + torque / inertia * (180 / MathF.PI) * stepTime) / (1 + stepTime * AngularDamping);
        }
        (force, torque) = (Vector2.Zero, 0);

        var stepVelocity = moveTarget is { } target ? (target - position) / stepTime : velocity + steering;
        if (solid is { HasShapes: true })
        {
            solid.Velocity = stepVelocity;
            solid.AngularVelocity = angularVelocity;
        }
        else
        {
            position = moveTarget ?? position + stepVelocity * stepTime;
            angle += angularVelocity * stepTime;
        }
    }

    internal void AfterStep()
    {
        if (!simulated || kind == BodyKind.Static)
            return;
        if (solid is { HasShapes: true })
        {
            (position, angle) = (solid.Position, freezeRotation ? angle : solid.Angle);
            ReportMove();
            if (moveTarget == null && steering == Vector2.Zero)
                velocity = solid.Velocity;
            angularVelocity = solid.AngularVelocity;
        }
        else
        {
            solid?.SetPlace(new Vector3(position, 0), angle);
        }
        if (kind == BodyKind.Dynamic && velocity.LengthSquared() < RestSpeed * RestSpeed)
            velocity = Vector2.Zero;
        (moveTarget, steering) = (null, Vector2.Zero);
        if (position != shownPosition || angle != shownAngle)
            Show(position, angle);
    }

    /// <summary>The way that it has come in the last step without being stopped by anything; none for solid ones.</summary>
    internal Vector2 FreeWay => HasShapes ? Vector2.Zero : position - positionBefore;

    /// <summary>True when the game has put it elsewhere, or out of work, since it was last shown.</summary>
    internal bool IsTakenAway => !IsAtWork || new Vector2(Transform.Position.X, Transform.Position.Y) != shownPosition;

    /// <summary>Puts it where it was on its way when it met something, for those who are told of it.</summary>
    internal void GoBackTo(Vector2 place)
    {
        position = place;
        Show(place, angle);
    }

    /// <summary>Draws it between its last two places; 1 is the last.</summary>
    internal void ShowBetweenSteps(float fraction)
    {
        var place = Vector2.Lerp(positionBefore, position, fraction);
        var turned = angleBefore + (angle - angleBefore) * fraction;
        isBetweenSteps = fraction < 1;
        if (place != shownPosition || turned != shownAngle)
            Show(place, turned);
    }

    internal void ShowLastStep()
    {
        if (!isBetweenSteps)
            return;
        isBetweenSteps = false;
        Show(position, angle);
    }

    // What has been pushed aside opens one way and bars another.
    private void ReportMove()
    {
        if (Vector2.DistanceSquared(position, noticedPlace) < NoticedMove * NoticedMove)
            return;
        noticedPlace = position;
        foreach (var collider in Colliders)
        {
            if (!collider.IsTrigger && collider.IsObstacle)
                Runtime.Current.Physics.ReportChange(collider.Entity.Layer);
        }
    }

    private static float Spread(Shape shape)
    {
        if (shape.Radius > 0)
            return shape.Radius * shape.Radius / 2;
        var sum = 0f;
        foreach (var corner in shape.Corners)
            sum += Vector2.DistanceSquared(corner, shape.Center);
        return sum / shape.Corners.Length / 3;
    }

    private void Show(Vector2 place, float turned)
    {
        var world = Runtime.Current.Physics;
        world.Writing = this;
        Transform.MoveTo(place, turned);
        world.Writing = null;
        var reached = Transform.Position;   // below a parent it may differ in the last digit
        (shownPosition, shownAngle) = (new Vector2(reached.X, reached.Y), Transform.Angle);
        if (!HasShapes)
            return;
        foreach (var collider in Colliders)
        {
            if (collider.MapPlace != null)
                world.Map.Put(collider);
        }
    }
}
