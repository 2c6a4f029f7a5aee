using System.Numerics;
using Game.Fights.Weapons;

namespace Game.Fights.Characters.Monsters;

/// <param name="monster">the monster that moves</param>
/// <param name="decideAnew">called when the monster's way is blocked</param>
internal sealed class MonsterSteps(AMonster monster, Action decideAnew)
{
    private const float StrafeShare = 0.7f;
    private const float StrafeDegrees = 45;
    private const float Farthest = 4.5f;
    private const float SearchRadius = 0.3f;
    private const float TurnRate = 5;
    private const float BladeWidth = 0.1f;
    private const float ZigzagWidth = 1.5f;
    private const float ZigzagRate = 4.5f;    // radians a second
    private const float LeaveDistance = 4;
    private const float LeaveShare = 1.7f;
    private const float SlideLength = 1.6f;
    private const float SlideSpeed = 2.6f;
    private const float SlidePauseSec = 0.35f;
    private const float LeadSec = 0.95f;      // how long before the impact its mark on the floor stops moving
    private const float CatchDistance = 2.6f;
    private const double CatchPatienceSec = 5;   // how long a monster waits for the hero to step between it and its partner; then it throws at the hero
    private const float BehindFriend = 1.3f;
    private const float PastHero = 2;         // how far behind the hero a monster may come out of a wall; a hero who stands at the wall leaves no room before him
    private const float HomeRadius = 0.3f;
    private const float HomeShare = 1.5f;

    private readonly Cooldown slide = new();
    private readonly Company company = new(monster);

    private double tiresAt;   // until when the monster waits for the hero to step between it and its partner, in game time
    private bool strafeLeft;
    private int sweepSide;   // where a sweeping attack turns: 1 counterclockwise, -1 clockwise, 0 before it has begun

    public void ChooseSide()
    {
        strafeLeft = monster.GetRandom().Range(0, 1) == 0;
        tiresAt = Now + CatchPatienceSec;
    }

    /// <summary>Turns the monster to its target and returns whether the target is in sight.</summary>
    public bool Sees(ITargetable target, float deltaTime)
    {
        var way = target.GetAimPoint() - monster.GetCenterPosition();
        var distance = way.Length();
        if (distance < 0.001f)
            return true;
        var toTarget = way / distance;
        var turned = Vector3.Lerp(monster.GetDirection(), toTarget, Math.Clamp(deltaTime * TurnRate, 0, 1)).ToUnit();
        monster.SetDirection(turned == Vector3.Zero ? toTarget : turned);
        var mask = monster.GetCurrentWeapon()?.ablePierceWall == true ? CollisionLayers.PlayerMask : CollisionLayers.PlayerWallMask;
        return Runtime.Current.Physics.Raycast(monster.GetCenterPosition().Flat(), toTarget.Flat(), distance * 1.1f, mask, out var hit)
            && hit.Collider.Entity.Get<ITargetable>() == target;
    }

    /// <summary>Moves a monster that is stuck in a wall or doorway, where the hero could not reach it, to the hero's side of the wall.</summary>
    public void ComeBack()
    {
        if (monster.GetPlayer() is not { } hero)
            return;
        var (from, to) = (monster.Transform.Position.Flat(), hero.GetGroundPosition().Flat());
        var (physics, way) = (Runtime.Current.Physics, (hero.GetGroundPosition() - monster.Transform.Position).ToUnit().Flat());
        for (var distance = 0.5f; distance < Vector2.Distance(from, to) + PastHero; distance += 0.5f)
        {
            if (!Runtime.Current.Navigation.FindNearest(from + (way * distance), 0.3f, out var place)
                || physics.OverlapCircle(place, monster.rangeCheckSize, CollisionLayers.WallMask | CollisionLayers.ObjectMask) != null
                || CollisionLayers.IsWallBetween(place, to))
                continue;
            monster.Transform.Position = new Vector3(place, 0);
            return;
        }
    }

    /// <summary>
    /// Weapons reach almost a unit farther than their range. For teeth and blades that would be too far, so the distance is checked
    /// as well.
    /// </summary>
    public bool Reaches(ITargetable target, AWeapon weapon) => weapon.IsInRange(target)
        && Vector3.Distance(monster.GetCenterPosition(), target.GetAimPoint()) < weapon.GetRange() + monster.rangeCheckSize + BladeWidth;

    public void GoToTarget(ITargetable target)
    {
        monster.SetSpeed(monster.MoveSpeed);
        monster.SetDestination(target.GetGroundPosition());
    }

    public void Approach(ITargetable target, AWeapon weapon)
    {
        monster.SetSpeed(monster.MoveSpeed);
        var aim = target.GetAimPoint();
        var back = (weapon.GetFirePointPosition(0) - aim).ToUnit();
        var place = aim + (back * FindDistance(weapon));
        if (monster.manner == Manner.Visits)
            place += back.Turned(90) * ZigzagWidth * MathF.Sin((float)Runtime.Current.Clock.GameTime * ZigzagRate);
        monster.SetDestination(ToFeet(place));
    }

    public void Strafe(ITargetable target, AWeapon weapon)
    {
        monster.SetSpeed(monster.MoveSpeed * StrafeShare);
        var (aim, muzzle) = (target.GetAimPoint(), weapon.GetFirePointPosition(0));
        var back = (muzzle - aim).ToUnit() * FindDistance(weapon);
        if (!IsFree(muzzle, aim + back.Turned(Side)))
        {
            decideAnew();
            strafeLeft = !strafeLeft;
            if (!IsFree(muzzle, aim + back.Turned(Side)))
                back = back.Turned(-Side);   // undoes the turn below: both sides are blocked, so the monster goes straight on
        }
        monster.SetDestination(ToFeet(aim + back.Turned(Side)));
    }

    /// <summary>Who the next attack is for: the hero, or another monster that catches or is healed. Null when there is nobody.</summary>
    public ITargetable? FindGoal(ITargetable foe) => monster.manner switch
    {
        Manner.PlaysCatch when company.FindPartner() is { } partner => IsBetween(foe, partner) ? partner : Now < tiresAt ? null : foe,
        Manner.Nurses => company.FindPatient(),
        _ => foe,
    };

    /// <summary>Walks to where the monster is useful to its friends. Returns false when it has none.</summary>
    public bool JoinFriends(ITargetable foe)
    {
        var friend = monster.manner switch
        {
            Manner.PlaysCatch => company.FindPartner(),
            Manner.Nurses => company.FindHelper(),
            _ => null,
        };
        if (friend == null)
            return false;
        var away = (friend.GetGroundPosition() - foe.GetGroundPosition()).ToUnit();
        monster.SetSpeed(monster.MoveSpeed);
        monster.SetDestination(monster.manner == Manner.Nurses
            ? friend.GetGroundPosition() + (away * BehindFriend)
            : foe.GetGroundPosition() - (away * CatchDistance));
        return true;
    }

    /// <summary>Whether the monster lets others of its kind recover first, so that all attack together.</summary>
    public bool WaitsForPack() => monster.manner == Manner.Pops && company.IsPackTired();

    /// <summary>Tells others of its kind that the monster attacks, if they do so together.</summary>
    public void CallPack()
    {
        if (monster.manner == Manner.Pops)
            company.Rouse();
    }

    /// <summary>Lets the monster stand still for an attack, unless it is one that never stands still.</summary>
    public void Hold()
    {
        if (monster.manner == Manner.Circles && monster.GetTarget() is { } target && monster.GetCurrentWeapon() is { } weapon)
            Strafe(target, weapon);
        else
            monster.Stop();
    }

    public void GoBack(Vector3 place)
    {
        if (Vector3.Distance(monster.Transform.Position, place) < HomeRadius)
        {
            monster.Stop();
            return;
        }
        monster.SetSpeed(monster.MoveSpeed * HomeShare);
        monster.SetDestination(place);
    }

    public void Leave(ITargetable target)
    {
        monster.SetSpeed(monster.MoveSpeed * LeaveShare);
        var away = (monster.GetCenterPosition() - target.GetAimPoint()).ToUnit().Turned(strafeLeft ? StrafeDegrees : -StrafeDegrees);
        monster.SetDestination(ToFeet(target.GetAimPoint() + (away * LeaveDistance)));
    }

    public void Slide(ITargetable target)
    {
        var way = (target.GetAimPoint() - monster.GetCenterPosition()).ToUnit().Turned(strafeLeft ? 90 : -90);
        slide.Start(SlidePauseSec, () => monster.MoveTo(monster.Transform.Position + (way * SlideLength), SlideSpeed, lockVelocity: true));
    }

    public void Stop()
    {
        slide.Stop();
        company.Forget();
        tiresAt = 0;
    }

    public void FollowWithAim(ITargetable target, AWeapon weapon, float deltaTime)
    {
        var (from, to) = (weapon.GetAimPoint(), target.GetAimPoint());
        var (distance, step) = (Vector3.Distance(from, to), weapon.aimSpeed * deltaTime);
        var point = distance <= step ? to : from + ((to - from) / distance * step);
        weapon.SetAim(point);
        monster.SetDirection((point - monster.GetCenterPosition()).ToUnit());
    }

    /// <summary>Aims at where a running target will be when the attack lands, so that running on is no way to escape.</summary>
    public void Lead(ITargetable target, AWeapon weapon)
    {
        var seconds = LeadSec + (Vector3.Distance(monster.GetCenterPosition(), target.GetAimPoint()) / weapon.leadSpeed);
        var point = target.GetAimPoint() + (((target as ACharacter)?.GetVelocity() ?? Vector3.Zero) * seconds);
        weapon.SetAim(point);
        monster.SetDirection((point - monster.GetCenterPosition()).ToUnit());
    }

    public void BeginSweep() => sweepSide = 0;

    /// <summary>Turns the monster's aim like the hand of a clock, toward the side on which the target stands at the beginning.</summary>
    public void Sweep(ITargetable target, AWeapon weapon, float deltaTime)
    {
        var middle = monster.GetCenterPosition();
        var hand = (weapon.GetAimPoint() - middle).OnFloor();
        if (sweepSide == 0)
            sweepSide = MathF.IEEERemainder((target.GetAimPoint() - middle).ToAngle() - hand.ToAngle(), 360) < 0 ? -1 : 1;
        hand = hand.Turned(sweepSide * weapon.sweepRate * deltaTime);
        weapon.SetAim(middle + hand);
        monster.SetDirection(hand.ToUnit());
    }

    private static double Now => Runtime.Current.Clock.GameTime;

    private bool IsBetween(ITargetable foe, AMonster partner)
    {
        const float NearlyStraight = 0.9f;   // the cosine of about 25 degrees: a smaller angle counts as straight
        var (toFoe, toPartner) = (foe.GetAimPoint() - monster.GetCenterPosition(), partner.GetCenterPosition() - monster.GetCenterPosition());
        return toFoe.LengthSquared() < toPartner.LengthSquared() && Vector3.Dot(toFoe.ToUnit(), toPartner.ToUnit()) > NearlyStraight;
    }

    private float Side => strafeLeft ? StrafeDegrees : -StrafeDegrees;

    // How close the monster comes to its target. Some weapons reach across the whole room, but the monster still comes closer.
    private float FindDistance(AWeapon weapon) => MathF.Min(weapon.GetApproachDistance(monster.rangeCheckSize), Farthest);

    private bool IsFree(Vector3 from, Vector3 place) => Runtime.Current.Navigation.FindNearest(ToFeet(place).Flat(), SearchRadius, out _)
        && !Runtime.Current.Physics.Raycast(from.Flat(), (place - from).Flat(), 1, CollisionLayers.WallMask, out _);

    // Turns a place at the height of the chest, as used in fights, into the place of the feet, for which paths are found.
    private Vector3 ToFeet(Vector3 place) => place - (monster.GetCenterPosition() - monster.GetGroundPosition());
}
