using System.Numerics;

namespace Engine.Physics;

public enum BodyKind
{
    /// <summary>Moves, pushes others and is pushed and stopped by them.</summary>
    Dynamic,

    /// <summary>Moves as the game says, and pushes others but is never pushed.</summary>
    Kinematic,

    Static,
}

public enum ForceMode
{
    /// <summary>Acts during the next step, like a steady push.</summary>
    Force,

    /// <summary>Changes the speed at once, like a blow.</summary>
    Impulse,
}

/// <summary>
/// Moves its entity by velocity and forces until something solid stops it. Its colliders are on its own entity or below. A body that has
/// only triggers flies freely and costs very little.
/// </summary>
public sealed class Rigidbody : Component
{
    private const float RestSpeed = 0.01f;
    private const float NoticedMove = 0.1f;

    private float mass = 1;
    private bool freezeRotation;
    private bool simulated = true;
    private int solidCount;
    private Vector2 position, positionBefore, shownPosition;
    private float angle, angleBefore, shownAngle;
    private bool isBetweenSteps;
    private Orders orders;
    private Balance balance = new(Vector2.Zero, 0.1f);
    private Vector2 noticedPlace;   // where agents who search a path assume the body to be

    /// <summary>What the game has asked the body to do in the next step only.</summary>
    private record struct Orders(Vector2 Force, float Torque, Vector2 Steering, Vector2? Target);

    /// <param name="Middle">the centre of mass, about which the body turns</param>
    /// <param name="Inertia">its resistance to turning</param>
    private record struct Balance(Vector2 Middle, float Inertia);

    public BodyKind Kind
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkColliders();
        }
    }

    public float Mass
    {
        get => mass;
        set
        {
            if (mass == value)
                return;
            mass = value;
            MarkColliders();
            RefreshBalance();
        }
    }

    public bool FreezeRotation
    {
        get => freezeRotation;
        set
        {
            freezeRotation = value;
            if (value)
                AngularVelocity = 0;
        }
    }

    /// <summary>Roughly the share of its speed that the body loses in a second; at 0 a pushed body never stops.</summary>
    public float LinearDamping { get; set; }

    public float AngularDamping { get; set; } = 0.05f;

    /// <summary>When false the body stays where it is put, and no query, contact or trigger finds its colliders.</summary>
    public bool Simulated
    {
        get => simulated;
        set
        {
            if (simulated == value)
                return;
            simulated = value;
            MarkColliders();
        }
    }

    /// <summary>The velocity in world units a second; exactly 0 when the body has come to rest.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>The turning speed in degrees a second, counter-clockwise.</summary>
    public float AngularVelocity { get; set; }

    /// <summary>The position after the last step, or where the game has put the entity since.</summary>
    public Vector2 Position
    {
        get
        {
            if (Runtime.Current.Physics.HasStale)
                EntityOrNull?.PhysicsNode?.Refresh();
            return position;
        }
    }

    internal List<Collider> Colliders { get; } = [];

    internal int ListIndex { get; set; }

    internal bool IsListedSolid { get; set; }

    /// <summary>Whether the body has active solid colliders.</summary>
    internal bool HasShapes => solidCount > 0;

    /// <summary>How easily others push the body; 0 when they cannot.</summary>
    internal float Lightness => Kind != BodyKind.Dynamic ? 0 : mass > 0 ? 1 / mass : 1;

    /// <summary>The index of the body in <see cref="Separation"/>, during a step.</summary>
    internal int Mover { get; set; }

    /// <summary>The range of contacts in <see cref="Collisions"/> that this body has found in the last step.</summary>
    internal (int First, int Count) Meetings { get; set; }

    internal bool IsAtWork => IsLive && simulated;

    /// <summary>Whether the game, and not physics, has moved the body since the last step began.</summary>
    internal bool IsPut { get; set; }

    public void AddForce(Vector2 push, ForceMode mode = ForceMode.Force)
    {
        if (Kind != BodyKind.Dynamic)
            return;
        if (mode == ForceMode.Impulse)
            Velocity += push / mass;
        else
            orders.Force += push;
    }

    public void AddTorque(float turn, ForceMode mode = ForceMode.Force)
    {
        if (Kind != BodyKind.Dynamic || freezeRotation)
            return;
        if (mode == ForceMode.Impulse)
            AngularVelocity += turn / balance.Inertia * (180 / MathF.PI);
        else
            orders.Torque += turn;
    }

    public void ClearForce() => orders.Force = Vector2.Zero;

    public void ClearTorque() => orders.Torque = 0;

    /// <summary>Moves the body to a place in the next step, as far as nothing solid is in the way. Its velocity does not change.</summary>
    public void MovePosition(Vector2 target) => orders.Target = target;

    /// <summary>Adds a speed for the next step only, beside the body's own velocity.</summary>
    public void Steer(Vector2 speed) => orders.Steering = speed;

    protected internal override void OnEnabled()
    {
        (shownPosition, shownAngle) = (new Vector2(float.NaN), float.NaN);
        PhysicsNode.Of(Entity).SetBody(this);
        MarkColliders();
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
        (Velocity, AngularVelocity, isBetweenSteps) = (Vector2.Zero, 0, false);
        orders = default;
    }

    /// <summary>Adopts the entity's position if the game has moved it.</summary>
    internal void TakePlace()
    {
        var place = Transform.Point;
        if (place == shownPosition && Transform.Angle == shownAngle)
            return;
        (position, positionBefore, shownPosition) = (place, place, place);
        angle = angleBefore = shownAngle = Transform.Angle;
        isBetweenSteps = false;
        ReportMove();
    }

    internal void MarkColliders()
    {
        foreach (var collider in Colliders)
            collider.Entity.PhysicsNode?.MarkStale();
    }

    internal void CountSolid(int change)
    {
        solidCount += change;
        if (IsLive)
            Runtime.Current.Physics.Bodies.Sort(this);
    }

    internal void RefreshBalance()
    {
        var spread = 0f;
        var middle = Vector2.Zero;
        foreach (var collider in Colliders)
        {
            spread = MathF.Max(spread, Spread(collider.WorldShape));
            if (collider.MapPlace != null)
                middle += collider.CenterInBody / solidCount;
        }
        balance = new Balance(middle, mass * (spread > 0 ? spread : 0.1f));
    }

    /// <summary>Applies forces and orders, and returns the velocity that the body would have in this step if nothing were in its way.</summary>
    internal Vector2 BeginStep(float stepTime)
    {
        (positionBefore, angleBefore, IsPut) = (position, angle, false);
        if (!simulated || Kind == BodyKind.Static)
            return Vector2.Zero;
        if (Kind == BodyKind.Dynamic)
        {
            Velocity += orders.Force * Lightness * stepTime;
            if (orders.Torque != 0)
                AngularVelocity += orders.Torque / balance.Inertia * (180 / MathF.PI) * stepTime;
            Velocity /= 1 + stepTime * LinearDamping;
            AngularVelocity /= 1 + stepTime * AngularDamping;
        }
        return orders.Target is { } target ? (target - position) / stepTime : Velocity + orders.Steering;
    }

    /// <summary>Moves the body as far as the step allows, and keeps the speed that is left.</summary>
    internal void EndStep(Vector2 speed, Vector2 way, float stepTime)
    {
        if (!simulated || Kind == BodyKind.Static)
            return;
        position += way;
        if (AngularVelocity != 0 && !freezeRotation)
            Turn(AngularVelocity * stepTime);
        if (HasShapes)
            ReportMove();
        if (orders.Target == null && orders.Steering == Vector2.Zero)
            Velocity = speed;
        if (Kind == BodyKind.Dynamic && Velocity.LengthSquared() < RestSpeed * RestSpeed)
            Velocity = Vector2.Zero;
        orders = default;
        if (position != shownPosition || angle != shownAngle)
            Show(position, angle);
    }

    /// <summary>The way that a freely flying body has come in the last step; zero for solid ones.</summary>
    internal Vector2 FreeWay => HasShapes ? Vector2.Zero : position - positionBefore;

    /// <summary>True when the game has moved the body or switched it off since the last step.</summary>
    internal bool IsTakenAway => !IsAtWork || IsPut;

    /// <summary>Puts the body back to where it was when it met something, while that is reported.</summary>
    internal void GoBackTo(Vector2 place)
    {
        position = place;
        Show(place, angle);
    }

    /// <summary>Shows the body between its last two positions; 1 is the latest.</summary>
    internal void ShowBetweenSteps(float fraction)
    {
        var place = position == positionBefore ? position : Vector2.Lerp(positionBefore, position, fraction);   // a body at rest must not tremble by rounding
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

    // Tells the navigation when the body has moved far enough to open one path and block another.
    private void ReportMove()
    {
        if ((position - noticedPlace).LengthSquared() < NoticedMove * NoticedMove)
            return;
        noticedPlace = position;
        foreach (var collider in Colliders)
        {
            if (!collider.IsTrigger && collider.IsObstacle)
                Runtime.Current.Physics.ReportChange(collider.Entity.Layer);
        }
    }

    private void Turn(float degrees)
    {
        var before = Vector2.Transform(balance.Middle, Matrix3x2.CreateRotation(angle * (MathF.PI / 180)));
        angle += degrees;
        position += before - Vector2.Transform(balance.Middle, Matrix3x2.CreateRotation(angle * (MathF.PI / 180)));
    }

    private static float Spread(in Shape shape)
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
        if (Transform.Children.Count > 0)
            world.Writing = this;
        Transform.MoveTo(place, turned);
        world.Writing = null;
        (shownPosition, shownAngle) = (Transform.Point, Transform.Angle);   // read back, because below a parent the value may differ from the one set in the last digit
        if (!HasShapes)
            return;
        foreach (var collider in Colliders)
        {
            if (collider.MapPlace is { } noted && !noted.Holds(collider.WorldShape))
                world.Map.Put(collider);
        }
    }
}
