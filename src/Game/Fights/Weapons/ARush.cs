using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>
/// Lets its holder charge at the target, or on until a wall stops it, and strike at the end. A charge up to the wall also hits
/// everybody on the way.
/// </summary>
public sealed class ARush : AWeapon
{
    private const float ToWallLength = 10;
    private const float Bump = 0.3f;           // the shortest way, for a holder that already stands before a wall
    private const float TouchRadius = 0.35f;   // how close somebody beside the way of a charge has to be to be hit
    private const float LargestRock = 4;       // larger obstacles are walls of the room

    public bool toWall;
    public float readySec;
    public float delaySec;
    public float rushSpeed = 3;
    public float flightSec;      // the length of a leap, whatever its distance; 0 for a charge on the floor
    public int hops = 1;         // the number of hops in one attack; each goes to where the target is then
    public float hopLength = 99;
    public float turnSec;        // how long the mark on the floor announces each further hop
    public float rockSec;        // how much longer the holder is open after a rock has stopped it
    public float stickSec;       // how much longer the holder is open when it lands in a pool that it has made

    private readonly Cooldown strike;
    private Vector3 rushDirection;
    private double rushEndTime;
    private double landTime;   // a leap takes its time even on the spot
    private int hopsLeft;
    private bool isOut;
    private bool hasMet;
    private bool metRock;

    public ARush() => strike = new Cooldown(Land);

    public override bool IsUnderWay => isOut && Entity.ActiveInHierarchy;

    protected override float BlowSec => base.BlowSec + readySec + WaySec;

    public override float GetOpenSec() => openSec + (metRock ? rockSec : 0) + (stickSec > 0 && StandsInOwnPool() ? stickSec : 0);

    protected override void Tick(float deltaTime)
    {
        if (rushDirection == Vector3.Zero || GetOwner() is not { } owner)
            return;
        if (rushEndTime <= Now || owner is APlayer { IsDashing: false } hero && hero.MoveInput != Vector3.Zero)
            owner.EndMove();   // the player steers elsewhere, which ends the hero's charge
        if (owner.IsMoving() || strike.IsRunning || Now < landTime)
            return;
        if (--hopsLeft <= 0)
            owner.Model?.AttackRush();
        strike.Start(delaySec);
    }

    protected override void OnPhysicsStep()
    {
        if (rushDirection == Vector3.Zero || GetOwner() is not { } owner || !owner.IsMoving())
            return;
        if (!toWall || hasMet || owner.GetTarget() is not { } target
            || Vector3.Distance(owner.GetCenterPosition(), target.GetAimPoint()) > owner.GetRadius() + TouchRadius)
            return;
        hasMet = true;
        Strike(owner);
    }

    public override void OnRestore()
    {
        base.OnRestore();
        (rushDirection, rushEndTime, landTime, hopsLeft, isOut, hasMet, metRock) = (Vector3.Zero, 0, 0, 0, false, false, false);
        strike.Stop();
    }

    public override void SetAim(Vector3 point)
    {
        base.SetAim(point);
        if (toWall && GetOwner() is { } owner && GetAim() is AAimLine mark)
            mark.EndAt(FindWayToWall(owner, (point - owner.GetCenterPosition()).OnFloor().ToUnit(), out _) + owner.GetRadius());
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        isOut = true;
        OnEmit(aim).Forget();
    }

    private async Task OnEmit(Vector3 aim)
    {
        if (readySec > 0)
            await Wait.Seconds(readySec, GetCancellationToken());
        if (GetOwner() is not { } owner || !(owner.GetHp() > 0))
        {
            isOut = false;
            return;
        }
        hopsLeft = hops;
        SetOut(owner, aim);
    }

    private void SetOut(ACharacter owner, Vector3 aim)
    {
        var place = owner.Transform.Position;
        var way = (aim - owner.GetCenterPosition()).OnFloor().ToUnit();
        if (way == Vector3.Zero)
            way = owner.GetDirection().OnFloor().ToUnit();
        rushDirection = way == Vector3.Zero ? Vector3.UnitX : way;
        (hasMet, metRock) = (false, false);
        var end = aim - (GetFirePointPosition(0) - place);   // the holder stops where its muzzle reaches the aim
        if (toWall)
        {
            end = place + (rushDirection * FindWayToWall(owner, rushDirection, out var wall));
            metRock = wall != null && !(wall is BoxCollider { Size: var size } && MathF.Max(size.X, size.Y) > LargestRock);
        }
        if (Vector3.Distance(place, end) > hopLength)
            end = place + (rushDirection * hopLength);
        owner.LeaveFloor(flightSec > 0);
        owner.MoveTo(end, flightSec > 0 ? Vector3.Distance(place, end) / flightSec : rushSpeed, lockVelocity: true);
        owner.SetDirection(rushDirection);   // keeps facing ahead: the last steps of the path may lead in any direction
        rushEndTime = Now + MathF.Max(GetReloadCooldown() - 0.2f, 0.2f);
        landTime = Now + flightSec;
    }

    private static float FindWayToWall(ACharacter owner, Vector3 way, out Collider? wall)
    {
        wall = owner.FindObstacle(way, ToWallLength, out var hit) ? hit.Collider : null;
        return wall != null ? MathF.Max(hit.Distance, Bump) : ToWallLength;
    }

    private void Land()
    {
        if (GetOwner() is { } owner && owner.GetHp() > 0)
        {
            owner.LeaveFloor(false);
            Strike(owner);
            if (hopsLeft > 0 && owner.GetTarget() is { } target)
            {
                Turn(owner, target.GetAimPoint());
                return;
            }
        }
        (rushDirection, isOut) = (Vector3.Zero, false);
        HideMark();
    }

    // Deals the blow at the end of a charge. The wall or rock that has stopped the charge protects whoever stands behind it.
    private void Strike(ACharacter owner)
    {
        if (!toWall || owner.GetTarget() is not { } target || !CollisionLayers.IsWallBetween(owner.GetCenterPosition().Flat(), target.GetAimPoint().Flat()))
            AMelee.Strike(this, rushDirection, Transform.Position, Transform.Position);
    }

    private void Turn(ACharacter owner, Vector3 aim)
    {
        if (turnSec <= 0)
        {
            SetOut(owner, aim);
            return;
        }
        owner.SetDirection((aim - owner.GetCenterPosition()).ToUnit());
        SetAim(aim);
        GetAim()?.Announce(turnSec + WaySec);
        strike.Start(turnSec, () =>
        {
            GetAim()?.Fire(WaySec);
            if (owner.GetHp() > 0)
                SetOut(owner, aim);
        });
    }

    private float WaySec => flightSec > 0 || GetOwner() is not { } owner ? flightSec : Vector3.Distance(owner.GetCenterPosition(), GetAimPoint()) / rushSpeed;

    private bool StandsInOwnPool()
    {
        var owner = GetOwner();
        return owner != null && Runtime.Current.Scenes.FindAll<AAreaDamage>().Exists(pool =>
            pool.IsActive() && pool.GetWeapon()?.GetOwner() == owner && Vector3.Distance(pool.Transform.Position, owner.GetGroundPosition()) < owner.GetRadius() + 1);
    }
}
