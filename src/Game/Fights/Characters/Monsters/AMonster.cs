using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Navigation;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>
/// An ordinary inhabitant of a dungeon. It strolls about until the hero comes near, closes in, takes aim, empties its
/// magazine, rests and goes on with another weapon.
/// </summary>
public sealed class AMonster : ACharacter, IMonsterAniEventListener
{
    private const float AtOnce = 999999;
    private const float PatrolShare = 0.5f;
    private const float PatienceSec = 15;
    private const float Fury = 0.25f;      // so much quicker is a boss who has lost his temper
    private const float LockSec = 0.45f;   // before an attack its mark moves no more
    private const float SearchStep = 2;    // units that a monster without anybody to fight comes nearer with each stroll
    private const float ShotSec = 0.2f;    // a weapon's clip takes so long at most until the attack leaves it

    public float rangeCheckSize = 1;
    public AAfxSound? spawnSound;
    public AAfxSound? voiceSound;   // of a boss that has enough
    public Manner manner;

    private readonly Cooldown attackTimer;
    private readonly Cooldown restTimer;
    private readonly Cooldown open;
    private readonly Func<bool> hasCome;
    private readonly MonsterSteps steps;
    private readonly BossShow show;
    private RowMonsterNew rowMonster;
    private NavigationAgent? agent;
    private AMonsterPattern? pattern;
    private AWeapon? used;            // its attack may still be under way
    private Vector3 spawnPosition;
    private Vector3 post;             // round which it strolls
    private float damageMultiplier = 1;
    private float haste;
    private bool ableTarget = true;
    private double nextActionTime;
    private double lockTime;
    private double usedTime;
    private double nextFleeTime;

    public AMonster()
    {
        steps = new MonsterSteps(this);
        show = new BossShow(this);
        (attackTimer, restTimer, open) = (new Cooldown(OnAttackReady), new Cooldown(OnRestEnd), new Cooldown(Close));
        hasCome = () => State != MonsterState.Spawn;
    }

    /// <summary>Flees when it is hit instead of fighting.</summary>
    public bool IsRunningMonster { get; set; }

    public MonsterState State { get; private set; }

    protected override void Init()
    {
        base.Init();
        agent = Entity.Get<NavigationAgent>();
        Assert.IsTrue(agent != null, "NavMeshAgent is not set");
        if (agent != null)
            agent.Enabled = false;
        pattern = Entity.Get<AMonsterPattern>();
        Assert.IsTrue(pattern != null, "_pattern is not set");
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (State, ableTarget, IsRunningMonster) = (MonsterState.Spawn, true, false);
        (nextActionTime, nextFleeTime, lockTime, usedTime) = (0, 0, 0, 0);
        (rowMonster, damageMultiplier, spawnPosition, post) = (default, 1, Vector3.Zero, Vector3.Zero);
    }

    protected override void Tick(float deltaTime)
    {
        if (State == MonsterState.Spawn || !(GetHp() > 0) || agent == null)
            return;
        agent.Enabled = true;
        if (!agent.IsOnGround)
        {
            agent.Enabled = false;
            steps.ComeBack();
            return;
        }
        if (IsMoving())
        {
            agent.IsStopped = true;
            return;
        }
        if (agent.IsStopped)
        {
            agent.IsStopped = false;
            return;
        }
        base.Tick(deltaTime);
        show.ShowGuards(FindGuards());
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
                SetDirection(GetVelocity().ToUnit());
                break;
        }
    }

    public override void OnRestore()
    {
        SetFreezeRotation(true);
        attackTimer.Stop();
        restTimer.Stop();
        Close();
        steps.Stop();
        show.ReleaseCamera();
        show.ShowGuards([]);
        if (agent != null)
            (agent.Enabled, agent.IsStopped) = (false, false);
        base.OnRestore();
        Transform.ResetLocal();
    }

    /// <summary>Done when it is ready to fight.</summary>
    [AsyncMethodBuilder(typeof(Recycled))]
    public async ValueTask SetUp(int monsterId, Vector3 position)
    {
        var token = GetCancellationToken();
        ResetLayer();
        spawnPosition = post = position;
        SetPhysicsPaused(true);
        rowMonster = MonsterNewQueries.FindMonsterNew(GetFramework().GetTableStore(), monsterId);
        if (!rowMonster.IsValid())
            throw new ArgumentException($"Row monster is invalid: {monsterId}");
        Transform.Position = position;
        var (damage, health) = (rowMonster.DamageMultiplier, rowMonster.Health);
        MonsterScaling.ApplyStageScaling(this, ref damage, ref health);
        damageMultiplier = damage;
        haste = MonsterScaling.FindHaste();
        var hp = NumberFormat.FloorToInt(health);
        SetHealth(hp, hp, 0);
        SetSpeed(MoveSpeed);
        SetTurnRate(AtOnce);
        steps.ChooseSide();
        nextActionTime = manner == Manner.Lurks ? Now + PatienceSec : 0;

        await SetUpWeapon(0, rowMonster.WeaponId1);
        await SetUpWeapon(1, rowMonster.WeaponId2);
        await SetUpWeapon(2, rowMonster.WeaponId3);
        spawnSound?.PlaySound(true);
        if (IsBoss())
        {
            Hud?.Announce(rowMonster.Id);
            await show.Enter(token);
        }
        await Wait.Until(hasCome, token);
        show.ReleaseCamera();
        await Wait.Seconds(this.GetRandom().Range(0.2f, 0.5f), token);
        pattern?.SetUp(this);
        Hud?.BeginFight(GetHitterType(), rowMonster.Id);
        SetPhysicsPaused(false);
    }

    public async Task SetUpWeapon(int slot, int weaponId)
    {
        var row = WeaponNewQueries.FindWeaponNew(GetFramework().GetTableStore(), weaponId);
        if (row.IsValid() && await LoadWeapon(slot, row.Path) is { } weapon)
            weapon.SetUp(this, weaponId, level: 1, enforce: 0, lobbyWeapon: false);
    }

    public int GetDropId() => rowMonster.Drop;

    public bool IsBoss() => GetHitterType() == HitterType.Boss;

    public bool IsFighting() => State is not (MonsterState.Spawn or MonsterState.Dead);

    /// <summary>An attack has left it out of breath, dazed or stuck: the best moment to shoot at it.</summary>
    public bool IsOpen => open.IsRunning;

    /// <summary>Nobody hurts it while those live whom it has called for that.</summary>
    public bool IsGuarded => FindGuards().Count > 0;

    public void SetSpeed(float speed)
    {
        if (agent != null)
            agent.Speed = speed;
        Model?.SetMoveSpeed(speed);
    }

    public void Spawned()
    {
        if (State == MonsterState.Spawn)
            State = MonsterState.Patrol;
    }

    public void AbleTarget(bool able) => ableTarget = able;

    public void Portal() { }

    void IMonsterAniEventListener.Release() => this.Restore();

    public override Vector3 GetVelocity() => agent is { IsLive: true } ? new Vector3(agent.Velocity, 0) : Vector3.Zero;

    public override bool IsTargetable() => base.IsTargetable() && State != MonsterState.Spawn && ableTarget && !IsLurking && !IsGuarded;

    /// <summary>Whoever hides cannot be hurt.</summary>
    public override bool IsInvincible() => !ableTarget || IsGuarded;

    public override float GetRadius() => rangeCheckSize;

    /// <summary>Gives it back a share of its health.</summary>
    public void Heal(float share)
    {
        if (!(GetHp() > 0))
            return;
        Health.HealByRate(share);
        Hud?.ShowForMoment();
        AEffect.Show(this, "Effect/Heal", GetGroundPosition());
    }

    public override void SetHealth(float hp, float hpMax, float shield)
    {
        base.SetHealth(hp, hpMax, shield);
        Hud?.Refresh();
    }

    public override int GetSide() => 2;

    public override float GetAttackMultiplier() => damageMultiplier;

    public override float GetAccuracy() => 1000;

    public override float GetEvadeChance() => rowMonster.Evade;

    public override int GetDamageReduction() => rowMonster.Armor;

    public override HitterType GetHitterType() => rowMonster.Type switch
    {
        MonsterType.Normal => HitterType.Monster,
        MonsterType.Elite => HitterType.Elite,
        MonsterType.Boss => HitterType.Boss,
        _ => throw new NotImplementedException($"A monster of type {rowMonster.Type}"),
    };

    /// <summary>The number of its row.</summary>
    internal int Kind => rowMonster.Id;

    internal float MoveSpeed => rowMonster.MoveSpeed * (1 + haste);

    internal void SetDestination(Vector3 place) => agent?.GoTo(place.Flat());

    internal void DecideAnew() => nextActionTime = 0;

    internal void Stop()
    {
        agent?.ClearPath();
        SetSpeed(0);
    }

    /// <summary>Nobody stops a charge but the room itself, and not even that whoever has left the floor.</summary>
    protected override int Obstacles => Entity.Layer == CollisionLayers.Ghost ? 0 : CollisionLayers.WallMask | CollisionLayers.ObjectMask;

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        Hud?.ShowForMoment();
        Hud?.ShowDamage(hitInfo);
        if (IsRunningMonster)
        {
            Flee();
        }
        else if (!HasTarget())
        {
            SetTarget(hitInfo.Attacker);
            State = MonsterState.Chase;
        }
        if (pattern?.LosesTemper(this) != true)
            return;
        haste += Fury;
        Close();
        show.LoseTemper();
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        State = MonsterState.Dead;
        Hud?.ShowDamage(hitInfo);
        Hud?.Close();
        attackTimer.Stop();
        restTimer.Stop();
        Close();
        steps.Stop();
        show.ShowGuards([]);
        UnequipWeapon();
        for (var slot = 0; GetWeapon(slot) is { } weapon; slot++)
            weapon.OnOwnerDead();
        Stop();
        StopMove();
        if (IsBoss())
            this.GetSoundManager()?.PlayDungeonBgm();
        KillRecords.Count(this, hitInfo.Weapon);
        if (DataBase.HasLoaded)
            DataBase.Current.GetTutorial().Complete(Lesson.Shoot);   // whoever has killed one knows how
        Guide.HideGuides(Lesson.Shoot);
    }

    private static double Now => Runtime.Current.Clock.GameTime;

    private IReadOnlyList<AMonster> FindGuards()
    {
        for (var slot = 0; slot < 3; slot++)
        {
            if (GetWeapon(slot) is AWeaponSummon { Guards: { Count: > 0 } guards })
                return guards;
        }
        return [];
    }

    private bool IsLurking => manner == Manner.Lurks && State == MonsterState.Patrol;

    private void Patrol()
    {
        SetSpeed(MoveSpeed * PatrolShare);
        var hero = this.GetPlayer();
        if (DistanceTo(hero) <= rowMonster.DetectRange || (IsLurking && Now >= nextActionTime))
        {
            if (SetTarget(hero) == null)
                return;
            if (IsLurking)
                DecideAnew();
            State = MonsterState.Chase;
            return;
        }
        if (Now < nextActionTime)
            return;
        nextActionTime = Now + this.GetRandom().Range(3f, 5f);
        var way = Directions.Scatter();
        SetDirection(way.ToUnit());
        SetDestination(post + way);
        if (hero != null)
            post += (hero.Transform.Position - post).ToUnit() * SearchStep;   // nobody waits for ever
    }

    private void Chase(float deltaTime)
    {
        if (attackTimer.IsRunning && Now < lockTime && GetCurrentWeapon() is { leadSpeed: > 0 } leading && GetTarget() is { } runner)
            steps.Lead(steps.FindGoal(runner) ?? runner, leading);
        if (!IsReady() || Model?.IsIdleOrRun() != true)
        {
            steps.Hold();
            return;
        }
        if (GetTarget() is not { } target)
        {
            State = MonsterState.Patrol;
            return;
        }
        if (GetCurrentWeapon() is not { } weapon || attackTimer.IsRunning)
        {
            if (GetCurrentWeapon() == null)
                steps.GoToTarget(target);
            return;
        }
        var (isSeen, isNear) = (steps.Sees(target, deltaTime), steps.Reaches(target, weapon));
        if (restTimer.IsRunning && manner == Manner.Visits)
            steps.Leave(target);
        else if (!isSeen)
            steps.GoToTarget(target);
        else if (manner == Manner.Returns)
            steps.GoBack(spawnPosition);
        else if (steps.JoinFriends(target))
            isNear = true;   // its attack goes to one of them
        else if (isNear)
            steps.Strafe(target, weapon);
        else
            steps.Approach(target, weapon);
        if (!isSeen || restTimer.IsRunning || !isNear || steps.FindGoal(target) is not { } goal)
            return;
        steps.Hold();
        if (Now >= nextActionTime)
            TakeAim(goal, weapon);
    }

    private void TakeAim(ITargetable target, AWeapon weapon)
    {
        nextActionTime = Now + this.GetRandom().Range(0.1f, 0.5f);
        Model?.Attack(GetCurrentSlot());
        weapon.SetAim(target.GetAimPoint());
        SetDirection((target.GetAimPoint() - GetCenterPosition()).ToUnit());   // some never turn again before they fire
        weapon.GetAim()?.ResetGauge();
        var seconds = MathF.Max(weapon.GetEquipCooldown() * (1 - haste), 0);
        lockTime = Now + seconds - LockSec;
        steps.BeginSweep();
        attackTimer.Start(seconds);
    }

    private void OnAttackReady()
    {
        GetCurrentWeapon()?.SetFireTimer(0);
        State = MonsterState.Fire;
    }

    private void Fire(float deltaTime)
    {
        if (GetTarget() is not { } target)
        {
            State = MonsterState.Chase;
            FinishAttack();
            return;
        }
        if (GetCurrentWeapon() is not { } weapon)
            return;
        if (weapon.sweepRate > 0)
            steps.Sweep(target, weapon, deltaTime);
        else if (weapon.aimSpeed > 0)
            steps.FollowWithAim(target, weapon, deltaTime);
        steps.Hold();
        weapon.TryFire(deltaTime);
        if (weapon.HasRounds())
            return;
        State = MonsterState.Chase;
        FinishAttack();
        (used, usedTime) = (weapon, Now);
        if (manner == Manner.Slides)
            steps.Slide(target);
        weapon.GetMagazine()?.Reload(perfect: false);
        if (!restTimer.IsRunning)
            Rest(weapon.GetReloadCooldown() + this.GetRandom().Range(0.5f, IsBoss() ? 1f : 2f));   // a boss has a rhythm that can be learned
    }

    /// <summary>Its last attack is over, and it has recovered from it.</summary>
    private bool IsReady()
    {
        if (used != null && (used.IsUnderWay || Now < usedTime + ShotSec))
            return false;
        if (used?.GetOpenSec() is { } seconds and > 0)
        {
            Model?.SetOpen(true);
            open.Start(seconds);
        }
        used = null;
        return !open.IsRunning;
    }

    private void Close()
    {
        used = null;
        open.Stop();
        Model?.SetOpen(false);
    }

    private void Rest(float seconds) => restTimer.Start(MathF.Max(seconds * (1 - haste), 0));

    private void OnRestEnd()
    {
        if (used is { IsUnderWay: true })
        {
            Rest(ShotSec);   // it cannot put that weapon away yet
            return;
        }
        steps.ChooseSide();
        pattern?.ShufflePattern();
    }

    private void Flee()
    {
        State = MonsterState.Running;
        var now = Runtime.Current.Clock.UnpausedTime;
        if (now < nextFleeTime)
            return;
        nextFleeTime = now + this.GetRandom().Range(1f, 3f);
        var place = Transform.Position;
        if (!TryGetRandomNavPosition(ref place, this.GetRandom().Range(1f, 2f)))
            return;
        SetDestination(place);
        SetSpeed(MoveSpeed);
    }
}
