using System.Numerics;
using Engine.Drawing;
using Engine.Navigation;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>An ordinary monster: how it appears, what it can take, and how it dies. <see cref="MonsterMind"/> decides what it does.</summary>
public sealed class AMonster : AFoe
{
    private const float AtOnce = 999999;
    private const float AngryHaste = 0.25f;

    public AAfxSound? voiceSound;   // the cry of a boss that becomes angry
    public Manner manner;
    public Sprite? remains;   // the picture of the pieces that stay on the floor after the monster's death

    private readonly MonsterMind mind;
    private readonly BossShow show;
    private NavigationAgent? agent;
    private AMonsterPattern? pattern;
    private bool ableTarget = true;

    public AMonster() => (mind, show) = (new MonsterMind(this), new BossShow(this));

    /// <summary>Whether the monster flees when it is hit, instead of fighting.</summary>
    public bool IsRunningMonster { get; set; }

    public MonsterState State => mind.State;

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
        mind.Reset();
        (ableTarget, IsRunningMonster) = (true, false);
    }

    /// <summary>Prepares what a fight with this monster will need, so that the fight need not wait for it.</summary>
    public void WarmUp(Vector3 place)
    {
        WarmUp();
        agent?.Prepare(place.Flat());
    }

    protected override void Tick(float deltaTime)
    {
        if (State == MonsterState.Spawn || !(GetHp() > 0) || agent == null)
            return;
        agent.Enabled = true;
        if (!agent.IsOnGround)
        {
            agent.Enabled = false;
            if (!HasLeftFloor)   // otherwise it is only passing below or above the wall
                mind.Steps.ComeBack();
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
        mind.Tick(deltaTime);
    }

    public override void OnRestore()
    {
        SetFreezeRotation(true);
        mind.Stop();
        show.ShowGuards([]);
        if (agent != null)
            (agent.Enabled, agent.IsStopped) = (false, false);
        base.OnRestore();
        Transform.ResetLocal();
    }

    /// <summary>Sets the monster up for a fight at this position. Completes when it is ready.</summary>
    public async Task SetUp(int monsterId, Vector3 position)
    {
        var token = GetCancellationToken();
        ResetLayer();
        SetPhysicsPaused(true);
        Transform.Position = position;
        SetUpStrength(monsterId);
        Haste = MonsterScaling.FindHaste();
        SetSpeed(MoveSpeed);
        SetTurnRate(AtOnce);
        mind.Begin(position);

        await SetUpWeapon(0, Row.WeaponId1);
        await SetUpWeapon(1, Row.WeaponId2);
        await SetUpWeapon(2, Row.WeaponId3);
        spawnSound?.PlaySound(true);
        if (IsBoss())
        {
            Hud?.Announce(Row.Id);
            await show.Enter();
        }
        await Wait.Until(() => State != MonsterState.Spawn, token);
        ReleaseCamera();
        await Wait.Seconds(this.GetRandom().Range(0.2f, 0.5f), token);
        if (State == MonsterState.Dead)
            return;   // the monster has died while it was loading, together with the one that had called it
        pattern?.SetUp(this);
        Hud?.BeginFight(GetHitterType(), Row.Id);
        SetPhysicsPaused(false);
    }

    public Task<AWeapon?> SetUpWeapon(int slot, int weaponId) => Arm(slot, weaponId);

    public int GetDropId() => Row.Drop;

    public bool IsBoss() => GetHitterType() == HitterType.Boss;

    public bool IsFighting() => State is not (MonsterState.Spawn or MonsterState.Dead);

    /// <summary>Whether an attack has left the monster out of breath, dazed or stuck: the best moment to shoot at it.</summary>
    public bool IsOpen => mind.IsOpen;

    /// <summary>Whether guards that this monster has called are still alive: until then it cannot be hurt.</summary>
    public bool IsGuarded => FindGuards().Count > 0;

    public void SetSpeed(float speed)
    {
        if (agent != null)
            agent.Speed = speed;
        Model?.SetMoveSpeed(speed);
    }

    public override void Spawned() => mind.WakeUp();

    public override void AbleTarget(bool able) => ableTarget = able;

    public override Vector3 GetVelocity() => agent is { IsLive: true } ? new Vector3(agent.Velocity, 0) : Vector3.Zero;

    public override bool IsTargetable() => base.IsTargetable() && State != MonsterState.Spawn && ableTarget && !mind.IsLurking && !IsGuarded;

    /// <summary>A monster that hides or has guards cannot be hurt.</summary>
    public override bool IsInvincible() => !ableTarget || IsGuarded;

    /// <summary>Heals the monster by a share of its full health.</summary>
    public void Heal(float share)
    {
        if (!(GetHp() > 0))
            return;
        Health.HealByRate(share);
        Hud?.ShowForMoment();
        AEffect.Show(this, "Effect/Heal", GetGroundPosition());
    }

    public override float GetEvadeChance() => Row.Evade;

    public override HitterType GetHitterType() => Row.Type switch
    {
        MonsterType.Normal => HitterType.Monster,
        MonsterType.Elite => HitterType.Elite,
        MonsterType.Boss => HitterType.Boss,
        _ => throw new NotImplementedException($"A monster of type {Row.Type}"),
    };

    internal int Kind => Row.Id;

    internal float DetectRange => Row.DetectRange;

    /// <summary>By which share the monster does everything faster than the table says: 0.2 is a fifth faster.</summary>
    internal float Haste { get; private set; }

    internal float MoveSpeed => Row.MoveSpeed * (1 + Haste);

    internal void SetDestination(Vector3 place) => agent?.GoTo(place.Flat());

    internal void ChangeWeapon() => pattern?.ShufflePattern();

    internal bool IsTired => mind.IsTired;

    internal void HurryUp() => mind.HurryUp();

    internal bool FindPlaceNear(ref Vector3 place, float radius) => TryGetRandomNavPosition(ref place, radius);

    internal void Stop()
    {
        agent?.ClearPath();
        SetSpeed(0);
    }

    /// <summary>What stops a charge: walls and objects. A monster that has left the floor passes even those.</summary>
    protected override int Obstacles => Entity.Layer == CollisionLayers.Ghost ? 0 : CollisionLayers.WallMask | CollisionLayers.ObjectMask;

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        if (IsRunningMonster)
            mind.Flee();
        else
            mind.Notice(hitInfo.Attacker);
        if (pattern?.LosesTemper(this) != true)
            return;
        Haste += AngryHaste;
        mind.Recover();
        show.LoseTemper();
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        mind.Die();
        show.ShowGuards([]);
        UnequipWeapon();
        for (var slot = 0; GetWeapon(slot) is { } weapon; slot++)
            weapon.OnOwnerDead();
        Stop();
        StopMove();
        if (IsBoss())
            show.Leave();
        KillRecords.Count(this, hitInfo.Weapon);
        if (DataBase.HasLoaded)
            DataBase.Current.GetTutorial().Complete(Lesson.Shoot);   // a player who has killed a monster needs no lesson in shooting
        Guide.HideGuides(Lesson.Shoot);
    }

    private IReadOnlyList<AMonster> FindGuards()
    {
        for (var slot = 0; slot < 3; slot++)
        {
            if (GetWeapon(slot) is AWeaponSummon { Guards: { Count: > 0 } guards })
                return guards;
        }
        return [];
    }
}
