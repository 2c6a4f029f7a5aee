using System.Numerics;
using Game.Fights.Weapons;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// Decides what a monster does: it strolls about until the hero comes near, approaches, aims, fires until its magazine is empty,
/// rests, and goes on with another weapon.
/// </summary>
internal sealed class MonsterMind
{
    private const float PatrolShare = 0.5f;
    private const float PatienceSec = 15;
    private const float LockSec = 0.45f;   // how long before an attack its mark on the floor stops moving
    private const float SearchStep = 2;    // how many units a monster without a target comes nearer to the hero with each stroll
    private const float SearchSec = 1;     // how long a monster that sees the hero again keeps its way to him, or it may turn back and forth between two
    private const float PackRestSec = 3.2f;    // the least time between two attacks of a pack
    private const float ShotSec = 0.2f;    // the longest time from the beginning of a weapon's clip to its shot

    private readonly AMonster monster;
    private readonly Cooldown attackTimer;
    private readonly Cooldown restTimer;
    private readonly Cooldown open;
    private Vector3 spawnPosition;
    private Vector3 strollCenter;
    private AWeapon? lastWeapon;    // its attack may still be under way
    private double usedTime;
    private double nextActionTime;
    private double lockTime;
    private double searchEndTime;
    private double nextFleeTime;

    public MonsterMind(AMonster monster)
    {
        this.monster = monster;
        Steps = new MonsterSteps(monster, DecideAnew);
        (attackTimer, restTimer, open) = (new Cooldown(OnAttackReady), new Cooldown(OnRestEnd), new Cooldown(Recover));
    }

    public MonsterState State { get; private set; }

    public MonsterSteps Steps { get; }

    /// <summary>Whether an attack has left the monster out of breath, dazed or stuck.</summary>
    public bool IsOpen => open.IsRunning;

    /// <summary>Whether the monster still looks like a thing on the floor.</summary>
    public bool IsLurking => monster.manner == Manner.Lurks && State == MonsterState.Patrol;

    public void Reset()
    {
        (State, spawnPosition, strollCenter) = (MonsterState.Spawn, Vector3.Zero, Vector3.Zero);
        (nextActionTime, nextFleeTime, lockTime, searchEndTime, usedTime) = (0, 0, 0, 0, double.MinValue);
    }

    public void Begin(Vector3 place)
    {
        spawnPosition = strollCenter = place;
        Steps.ChooseSide();
        nextActionTime = monster.manner == Manner.Lurks ? Now + PatienceSec : 0;
    }

    public void WakeUp()
    {
        if (State == MonsterState.Spawn)
            State = MonsterState.Patrol;
    }

    public void Tick(float deltaTime)
    {
        switch (State)
        {
            case MonsterState.Patrol:
                Patrol();
                break;
            case MonsterState.Chase:
                Chase(deltaTime);
                break;
            case MonsterState.Fire:
                Fire(deltaTime);
                break;
            case MonsterState.Running:
                FaceRunDirection();
                break;
        }
    }

    /// <summary>Tells the monster who has hit it. If it has no target yet, it turns to the attacker.</summary>
    public void Notice(ITargetable? attacker)
    {
        if (monster.HasTarget())
            return;
        monster.SetTarget(attacker);
        State = MonsterState.Chase;
    }

    public void Flee()
    {
        State = MonsterState.Running;
        var now = Runtime.Current.Clock.UnpausedTime;
        if (now < nextFleeTime)
            return;
        nextFleeTime = now + monster.GetRandom().Range(1f, 3f);
        var place = monster.Transform.Position;
        if (!monster.FindPlaceNear(ref place, monster.GetRandom().Range(1f, 2f)))
            return;
        monster.SetDestination(place);
        monster.SetSpeed(monster.MoveSpeed);
    }

    /// <summary>Whether the monster has not yet recovered from its last attack.</summary>
    public bool IsTired => lastWeapon is { IsUnderWay: true } || Now < usedTime + PackRestSec;

    /// <summary>Ends the pause between two attacks.</summary>
    public void HurryUp()
    {
        restTimer.Stop();
        DecideAnew();
    }

    /// <summary>Ends the time after an attack in which the monster is open to the hero's shots.</summary>
    public void Recover()
    {
        lastWeapon = null;
        open.Stop();
        monster.Model?.SetOpen(false);
    }

    public void Stop()
    {
        attackTimer.Stop();
        restTimer.Stop();
        Recover();
        Steps.Stop();
    }

    public void Die()
    {
        State = MonsterState.Dead;
        Stop();
    }

    private static double Now => Runtime.Current.Clock.GameTime;

    private void DecideAnew() => nextActionTime = 0;

    private void FaceRunDirection() => monster.SetDirection(monster.GetVelocity().ToUnit());

    private void Patrol()
    {
        monster.SetSpeed(monster.MoveSpeed * PatrolShare);
        var hero = monster.GetPlayer();
        if ((monster.DistanceTo(hero) <= monster.DetectRange || (IsLurking && Now >= nextActionTime)) && monster.SetTarget(hero) != null)
        {
            if (IsLurking)
                DecideAnew();
            State = MonsterState.Chase;
            return;
        }
        if (Now < nextActionTime)
            return;
        nextActionTime = Now + monster.GetRandom().Range(3f, 5f);
        var way = Directions.Scatter();
        monster.SetDirection(way.ToUnit());
        monster.SetDestination(strollCenter + way);
        if (hero != null)
            strollCenter += (hero.Transform.Position - strollCenter).ToUnit() * SearchStep;   // each stroll begins nearer to the hero, so that the monster finds him in the end
    }

    private void Chase(float deltaTime)
    {
        if (attackTimer.IsRunning && Now < lockTime && monster.GetCurrentWeapon() is { leadSpeed: > 0 } leading && monster.GetTarget() is { } runner)
            Steps.Lead(Steps.FindGoal(runner) ?? runner, leading);
        if (attackTimer.IsRunning && !monster.HasTarget())
        {
            attackTimer.Stop();
            BreakOff();
        }
        if (!IsReady() || monster.Model?.IsIdleOrRun() != true)
        {
            if (lastWeapon is AWeaponProjectileDirection { IsUnderWay: true, aimSpeed: > 0 } jet && monster.GetTarget() is { } fleeing)
                Steps.FollowWithAim(fleeing, jet, deltaTime);
            Steps.Hold();
            return;
        }
        if (monster.GetTarget() is not { } target)
        {
            State = MonsterState.Patrol;
            return;
        }
        if (monster.GetCurrentWeapon() is not { } weapon || attackTimer.IsRunning)
        {
            if (monster.GetCurrentWeapon() == null)
                Steps.GoToTarget(target);
            return;
        }
        var (isSeen, isNear) = (Steps.Sees(target, deltaTime), Steps.Reaches(target, weapon));
        if (!isSeen)
            searchEndTime = Now + SearchSec;
        if (restTimer.IsRunning && monster.manner == Manner.Visits)
            Steps.Leave(target);
        else if (!isSeen || (Now < searchEndTime && !isNear))
            Steps.GoToTarget(target);
        else if (monster.manner == Manner.Returns)
            Steps.GoBack(spawnPosition);
        else if (Steps.JoinFriends(target))
            isNear = true;   // this attack is for another monster (a ball to catch, or healing), so the hero need not be near
        else if (isNear)
            Steps.Strafe(target, weapon);
        else
            Steps.Approach(target, weapon);
        if (!isSeen || restTimer.IsRunning || !isNear || Steps.FindGoal(target) is not { } goal || Steps.WaitsForPack())
            return;
        Steps.Hold();
        if (Now >= nextActionTime)
            TakeAim(goal, weapon);
    }

    private void TakeAim(ITargetable target, AWeapon weapon)
    {
        nextActionTime = Now + monster.GetRandom().Range(0.1f, 0.5f);
        monster.Model?.Attack(monster.GetCurrentSlot());
        weapon.SetAim(target.GetAimPoint());
        monster.SetDirection((target.GetAimPoint() - monster.GetCenterPosition()).ToUnit());   // turns to the target now, since some monsters don't turn again before they fire
        var seconds = MathF.Max(weapon.GetEquipCooldown() * (1 - monster.Haste), 0);
        weapon.Announce(seconds);
        lockTime = Now + seconds - LockSec;
        Steps.BeginSweep();
        attackTimer.Start(seconds);
        Steps.CallPack();
    }

    private void OnAttackReady()
    {
        monster.GetCurrentWeapon()?.SetFireTimer(0);
        State = MonsterState.Fire;
    }

    private void Fire(float deltaTime)
    {
        if (monster.GetTarget() is not { } target)
        {
            State = MonsterState.Chase;
            BreakOff();
            return;
        }
        if (monster.GetCurrentWeapon() is not { } weapon)
            return;
        if (weapon.sweepRate > 0)
            Steps.Sweep(target, weapon, deltaTime);
        else if (weapon.aimSpeed > 0)
            Steps.FollowWithAim(target, weapon, deltaTime);
        Steps.Hold();
        weapon.TryFire(deltaTime);
        if (weapon.HasRounds())
            return;
        State = MonsterState.Chase;
        monster.FinishAttack();
        (lastWeapon, usedTime) = (weapon, Now);
        if (monster.manner == Manner.Slides)
            Steps.Slide(target);
        weapon.GetMagazine().Reload(perfect: false);
        if (!restTimer.IsRunning)
            Rest(weapon.GetReloadCooldown() + monster.GetRandom().Range(0.5f, monster.IsBoss() ? 1f : 2f));   // the pauses of a boss vary less, so that the player can learn its rhythm
    }

    // Ends an attack that has lost its target before it was fired.
    private void BreakOff()
    {
        monster.FinishAttack();
        monster.GetCurrentWeapon()?.GetAim()?.Abandon();
    }

    /// <summary>Whether the monster can begin another attack: the last one is over, and the monster has recovered from it.</summary>
    private bool IsReady()
    {
        if (lastWeapon != null && (lastWeapon.IsUnderWay || Now < usedTime + ShotSec))
            return false;
        if (lastWeapon?.GetOpenSec() is { } seconds and > 0)
        {
            monster.Model?.SetOpen(true);
            open.Start(seconds);
        }
        lastWeapon = null;
        return !open.IsRunning;
    }

    private void Rest(float seconds) => restTimer.Start(MathF.Max(seconds * (1 - monster.Haste), 0));

    private void OnRestEnd()
    {
        if (lastWeapon is { IsUnderWay: true })
        {
            Rest(ShotSec);   // waits a little longer: the weapon cannot be changed before its attack is over
            return;
        }
        Steps.ChooseSide();
        monster.ChangeWeapon();
    }
}
