using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Sound;

namespace Game.Fights.Weapons.Projectiles;

public class AProjectile : ADamage, ITickable
{
    public float speed = 1;            // units a second; on a curve, flights a second
    public float lifeTime = 1;         // in seconds; slow motion does not lengthen it
    public float hitNoDamageSec;       // how long the hero cannot be hurt again after a hit
    public Type projectileType;
    public string destroyEffectPath = "";   // the effect that is shown at each hit
    public bool showsOneEffect;             // only at the first hit
    public string aimPath = "";        // the template of a mark on the floor
    public int hitCount = 1;
    public bool reflect;               // flies on to another target after a hit
    public bool fixedDirection;        // the picture is never turned to the direction of the flight
    public string areaDamagePath = ""; // the template of the pool, such as fire, that the shot leaves on the floor where it lands
    public bool followTarget;
    public bool endsAtGoal;            // disappears at the point that it was sent to
    public AAfxSound? flySound;        // heard during the flight

    private const int HeroSide = 1;
    private const int MonsterSide = 2;
    private const float Ahead = 0.6f;   // how far ahead a shot looks for walls: more than the radius of the thickest shot

    private readonly List<Collider> near = [];
    private double deadline;
    private AAim? aim;
    private ITargetable? target;
    private ACharacter? stuckIn;
    private NearMiss nearMiss;
    private bool fliesAlongWall;

    public enum Type
    {
        /// <summary>The projectile goes through a number of targets, then disappears.</summary>
        Default = 0,
        Stick = 1,

        /// <summary>The projectile bounces until its time is over.</summary>
        Reflect = 2,
    }

    protected int HitsLeft { get; set; }

    /// <summary>Whether the player feels it when the projectile just misses the hero. False for projectiles that fly over everybody's head.</summary>
    protected virtual bool CanGraze => true;

    /// <summary>How much of its time is over, from 0 to 1.</summary>
    protected float Age => 1 - (float)((deadline - Now) / lifeTime);

    /// <summary>True from the launch until the projectile is put away for reuse.</summary>
    protected bool IsLaunched { get; set; }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (HitsLeft, IsLaunched, target, stuckIn, fliesAlongWall) = (hitCount, false, null, null, false);
        deadline = Now + lifeTime;
        SetColliderEnabled(true);
        aim = this.Take<AAim>(aimPath);
        aim?.SetAreaScale(GetExplosionRadius());
        aim?.Hide();
        this.AddTickable(this);
    }

    public override void OnRestore()
    {
        this.RemoveTickable(this);
        aim.Restore();
        (aim, target, IsLaunched) = (null, null, false);
        flySound?.PlaySound(false);
        base.OnRestore();
    }

    public override void Launch(AWeapon? launcher, Vector3 position, Vector3 direction)
    {
        if (!IsLaunched)   // a projectile that already flies, such as one that bounces, keeps its remaining time
            deadline = Now + (lifeTime * (launcher?.GetRangeGrowth() ?? 1));
        Begin(launcher, position);
        var way = direction.ToUnit();
        TurnTo(way);
        SetVelocity(way * GetSpeed());
    }

    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        Begin(launcher, from);
        var start = from;
        if (launcher?.GetOwner() is { } owner)
        {
            var center = owner.GetCenterPosition();
            if (Vector3.Distance(center, launcher.GetFirePointPosition(0)) > Vector3.Distance(center, to))
                start = center;   // the target is nearer than the muzzle, so the direction is measured from the holder's middle
        }
        var way = (to - start).OnFloor().ToUnit();
        SetDirection(way);
        TurnTo(way);
        MoveTo(to, GetSpeed(), lockVelocity: false);
    }

    public bool IsAlive() => deadline > Now;

    public int GetHitCount() => hitCount;

    public AAim? GetAim() => aim;

    public override bool Hit(IHittable? struck, Vector3 startPosition, Vector3 hitPosition)
    {
        var delivered = base.Hit(struck, startPosition, hitPosition);
        if (delivered && struck is APlayer player)
            player.SetNoDamage(hitNoDamageSec);
        return delivered;
    }

    protected override Task OnWarmUp() => WarmUpArea(areaDamagePath);

    public void SpawnAreaDamage() => this.Take<AAreaDamage>(areaDamagePath)?.Spawn(GetWeapon(), Transform.Position.OnFloor());

    void ITickable.Tick(float deltaTime)
    {
        if (!IsOrphan && stuckIn?.IsActive() != false)
        {
            OnTick(deltaTime);
            if (fliesAlongWall && HitsLeft > 0 && FindWallAhead(GetThickness() + (GetVelocity().Length() * deltaTime)) is { } wall)
                OnTriggerEnter(wall);
            if (IsLaunched && CanGraze && HitsLeft > 0 && GetSide() == MonsterSide && this.GetPlayer() is { } hero)
                nearMiss.Follow(hero, Transform.Position, new Vector3(Transform.Right, 0));
            return;
        }
        AEffect.Show(this, "Effect/Fizzle", Transform.Position);
        End();
    }

    protected virtual float GetSpeed() => speed;

    /// <summary>Turns the flight toward a point; projectiles that cannot turn ignore this.</summary>
    protected virtual void Steer(Vector3 point) { }

    protected virtual void OnTick(float deltaTime)
    {
        if (!IsAlive() || (endsAtGoal && IsLaunched && !IsMoving()))
        {
            End();
            return;
        }
        if (!followTarget)
            return;
        target ??= GetWeapon()?.GetOwner()?.GetTarget();
        if (target?.IsTargetable() == true)
            Steer(target.GetAimPoint());
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsLaunched)
            return;
        // A thick shot that is fired along a wall touches the wall from the beginning. Only a wall in front of its middle stops it.
        if (GetSide() == HeroSide && GetVelocity() != Vector3.Zero && other.Entity.Get<AWall>() != null && FindWallAhead() == null)
        {
            fliesAlongWall = true;
            return;
        }
        var way = other.Center - Transform.Position.Flat();
        if (Runtime.Current.Physics.Raycast(
                Transform.Position.Flat(), way, way.Length(), CollisionLayers.GetHitMaskWithWalls(GetSide()), out var hit))
            OnContact(other, new Vector3(hit.Point, 0));
    }

    protected override void OnCollisionEnter(in Contact contact)
    {
        if (IsLaunched)
            OnContact(contact.Other, new Vector3(contact.Point, 0));
    }

    protected virtual void OnContact(Collider other, Vector3 point)
    {
        if ((CollisionLayers.GetHitMaskWithWalls(GetSide()) & (1 << other.Entity.Layer)) == 0
            || other.Entity.Get<IHittable>() is not { } struck || !struck.IsHittable())
            return;
        Hit(struck, Transform.Position, point);
        if (!showsOneEffect || HitsLeft == hitCount)
            AEffect.Show(this, destroyEffectPath, Transform.Position);
        if (struck.GetHitterType() == HitterType.Wall)
            HitsLeft = Math.Min(HitsLeft, 1);   // however many targets a shot can go through, it never flies on behind a wall
        switch (projectileType)
        {
            case Type.Reflect:
                Bounce(other, point);
                break;
            case Type.Stick when --HitsLeft <= 0:
                StickTo(other.Entity);
                break;
            case Type.Default when --HitsLeft <= 0:
                SetPhysicsPaused(true);
                End();
                break;
            case Type.Stick or Type.Default when reflect:
                FlyToNext(other, point);
                break;
        }
    }

    protected void Begin(AWeapon? launcher, Vector3 position)
    {
        SetWeapon(launcher);
        IsLaunched = true;
        nearMiss.Begin();
        EndMove();
        SetVelocity(Vector3.Zero);
        Transform.Position = position;
        flySound?.PlaySound(true);
    }

    protected void TurnTo(Vector3 direction)
    {
        if (!fixedDirection && direction != Vector3.Zero)
            Transform.Angle = direction.ToAngle();
    }

    protected void ShowProgress(float progress)
    {
        aim?.SetGauge(progress);
        GetWeapon()?.GetAim()?.SetGauge(progress);
    }

    protected void End()
    {
        if (IsActive())
            this.Restore();
    }

    /// <summary>Everybody who can be hit round a place. The list is valid until the next call.</summary>
    protected List<Collider> FindNear(Vector3 place, int mask)
    {
        Runtime.Current.Physics.OverlapCircle(place.Flat(), GetWeapon()?.GetRange() ?? 0, mask, near);
        return near;
    }

    private static double Now => Runtime.Current.Clock.UnpausedTime;

    private float GetThickness() => Entity.Get<CircleCollider>()?.Radius ?? 0;

    private Collider? FindWallAhead(float within = Ahead) => Runtime.Current.Physics.Raycast(
        Transform.Position.Flat(), GetVelocity().Flat(), within, CollisionLayers.WallMask | CollisionLayers.ObjectMask, out var hit)
        && hit.Collider.Entity.Get<AWall>() != null ? hit.Collider : null;

    private void Bounce(Collider wall, Vector3 point)
    {
        const float Back = 0.5f;
        var facing = GetDirection().ToUnit();
        var normal = -facing.Flat();
        // Finds the direction in which the wall faces. A ray to the middle of a long wall would give a wrong one; a ray along the flight gives the right one.
        if (Runtime.Current.Physics.Raycast((point - (facing * Back)).Flat(), facing.Flat(), 2 * Back, 1 << wall.Entity.Layer, out var hit)
            && hit.Collider == wall)
            normal = hit.Normal;
        var way = facing.Flat() + Directions.Scatter().Flat();
        if (Vector2.Dot(way, normal) < 0)   // the random part may already lead away from the wall, and then nothing is reflected
            way = Vector2.Reflect(way, normal);
        Launch(GetWeapon(), point + (new Vector3(normal, 0) * 0.05f), new Vector3(way, 0));
    }

    private void StickTo(Entity struck)
    {
        SetPhysicsPaused(true);
        stuckIn = struck.Get<ACharacter>();
        if (stuckIn != null)
            Entity.SetParent(struck);
    }

    private void FlyToNext(Collider last, Vector3 point)
    {
        foreach (var collider in FindNear(point, CollisionLayers.GetHitMask(GetSide())))
        {
            if (collider == last)
                continue;
            if (collider.Entity.Get<ACharacter>() is { } next)
                Launch(GetWeapon(), point, (next.GetCenterPosition() - point).OnFloor());
            return;
        }
    }
}

/// <summary>A flame. Only its template differs from other projectiles.</summary>
public sealed class AProjectileFirebat : AProjectile;
