using System.Numerics;
using Engine.Physics;

namespace Game.Fights.Characters.Heroes;

/// <summary>Moves the hero where the stick points, always at full speed. When the stick is released, the hero stops at once.</summary>
internal sealed class HeroWalk(APlayer hero)
{
    private const float Touch = 0.05f;
    private const float Flat = 0.95f;     // how directly the hero faces a wall: along a slanted wall it slides without help
    private const float Step = 0.15f;
    private const float Corner = 0.45f;   // how far beside a door or bridge the hero may run into the edge and is still led to the opening
    private const float WidestOpening = 1.6f;

    private static readonly int edges = CollisionLayers.WallMask | (1 << PhysicsLayers.Index("Hole"));

    private float walkedDistance;
    private int nextWalkedRecord = 1;

    public Vector3 Input { get; private set; }

    public Vector3 LastDirection { get; private set; } = Vector3.UnitX;

    /// <summary>Whether the hero walks at full speed whatever its stats are: between fights the player should not have to wait.</summary>
    public bool UsesMaxSpeed { get; set; }

    public float MaxSpeed { get; set; }

    public void Reset() => (Input, LastDirection) = (Vector3.Zero, Vector3.UnitX);

    public void Stop() => Input = Vector3.Zero;

    /// <summary>Moves the hero in the direction of the stick, without waiting for the next frame. Returns false when the stick is at rest.</summary>
    public bool Steer(Vector3 direction)
    {
        Input = direction.OnFloor().ToUnit();
        if (hero.IsFree)
        {
            hero.SetVelocity(FindWay() * Speed);
            hero.FaceTarget();   // keeps the hero's aim on the target, whatever the direction of the stick
        }
        if (Input == Vector3.Zero)
            return false;
        LastDirection = Input;
        return true;
    }

    public void Tick(float deltaTime)
    {
        hero.SetVelocity(FindWay() * Speed);
        walkedDistance += hero.GetVelocity().Length() * deltaTime;
        if (walkedDistance <= nextWalkedRecord)
            return;
        APlayer.CountRecord(RecordType.Walk);
        nextWalkedRecord = (int)walkedDistance + 1;
    }

    // A hero that runs against the edge beside a door or bridge slips round it. Before a chest or a pillar the hero stops.
    private Vector3 FindWay()
    {
        var way = Input.Flat();
        var physics = Runtime.Current.Physics;
        if (way == Vector2.Zero || !physics.Cast(hero.collider2D, way, Touch, edges, out var edge) || Vector2.Dot(edge.Normal, way) > -Flat)
            return Input;
        var body = (CircleCollider)hero.collider2D;
        var (middle, left, ahead) = (hero.Transform.Position.Flat() + body.Offset, new Vector2(-way.Y, way.X), body.Radius * way);
        for (var aside = Step; aside < body.Radius + Corner; aside += Step)
        {
            if (IsOpening(left, aside))
                return new Vector3(left, 0);
            if (IsOpening(-left, aside))
                return new Vector3(-left, 0);
        }
        return Input;

        bool IsOpening(Vector2 side, float aside) => IsFree(aside * side) && IsFree((aside * side) + ahead) && !IsFree(((aside + WidestOpening) * side) + ahead);

        bool IsFree(Vector2 away) => physics.OverlapCircle(middle + away, body.Radius - Touch, edges) == null;
    }

    private float Speed => UsesMaxSpeed
        ? MaxSpeed
        : hero.HeroStats.MoveSpeed * (hero.Fever.GetMoveSpeedFactor() + hero.ShieldBuff.GetMoveSpeedBonus());
}
