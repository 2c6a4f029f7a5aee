using System.Numerics;
using Engine.Navigation;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Rooms.Guides;

namespace Game.Rooms.Pigs;

/// <summary>
/// A pig full of gold. It runs from place to place and loses gold on the way and with each hit. Where it arrives, it begins to dig a
/// hole to escape.
/// </summary>
public sealed class ATreasurePig : AFoe
{
    private const float RunRange = 2;
    private const string Arrow = "Indicator/Indicator_Pig";

    private readonly Cooldown portalTimer = new();
    private readonly PigLoot loot;
    private RowTreasurePig row;
    private NavigationAgent agent = null!;
    private AIndicator? indicator;
    private double nextFleeTime;

    public ATreasurePig() => loot = new PigLoot(this, GetPlace);

    public enum PigState
    {
        Spawn,
        Running,
        Portal,
        PortalEnd,
        Dead,
    }

    public PigState State { get; private set; }

    protected override void Init()
    {
        base.Init();
        agent = Entity.Get<NavigationAgent>() ?? throw new InvalidOperationException("A pig needs a NavigationAgent");
        agent.Enabled = false;
    }

    public override void OnAllocate()
    {
        base.OnAllocate();
        (State, row) = (PigState.Spawn, default);
        loot.Begin(row);
    }

    /// <summary>Prepares the pig. <paramref name="floor"/> is the number of the stage within the dungeon, from 1.</summary>
    public void SetUp(int dungeonId, int floor, Vector3 position)
    {
        Transform.Position = position;
        State = PigState.Spawn;
        row = this.GetTableStore().FindTreasurePig(dungeonId, floor);
        if (!row.IsValid())
            throw new ArgumentException($"Invalid TreasurePig Id {dungeonId}");
    }

    public void Spawn()
    {
        Model?.Spawn();
        this.GetUIManager().ShowToast(RowText.GetText("SpawnPig"));
        ShowArrow().Forget();
    }

    public override void Spawned()
    {
        if (State != PigState.Spawn)
            return;
        SetHealth(row.Health, row.Health, 0);
        loot.Begin(row);
        agent.Speed = NumberFormat.PerMilleToFloat(row.MoveSpeed);
        agent.Enabled = true;
        spawnSound?.PlaySound(true);
        Flee();
    }

    public override void Portal() => this.Restore();

    public override void OnRestore()
    {
        indicator.Restore();
        indicator = null;
        nextFleeTime = 0;
        portalTimer.Stop();
        agent.Enabled = false;
        SetFreezeRotation(true);
        base.OnRestore();
        Transform.ResetLocal();
    }

    public override HitterType GetHitterType() => HitterType.TreasurePig;

    public override bool IsTargetable() => base.IsTargetable() && State is PigState.Running or PigState.Portal;

    public override bool IsInvincible() => !IsTargetable();

    public override Vector3 GetVelocity() => agent is { IsLive: true } ? new Vector3(agent.Velocity, 0) : Vector3.Zero;

    protected override void Tick(float deltaTime)
    {
        if (State == PigState.Dead)
            return;
        if (agent.Velocity != Vector2.Zero)
            SetDirection(new Vector3(agent.Velocity, 0).ToUnit());
        base.Tick(deltaTime);
        if (State == PigState.Running)
            RunStep();
        PointAtIt();
    }

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        loot.Count(hitInfo.Damage);
        Flee();
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        loot.Count(hitInfo.Damage);
        State = PigState.Dead;
        Stop();
        StopMove();
        loot.DropLast(GetPlace());
        DataBase.Current.GetRecord().AddRecord(RecordType.KillPig, 1);
    }

    private Vector3 GetPlace() => Transform.Position;

    private void Stop()
    {
        agent.ClearPath();
        portalTimer.Stop();
    }

    private void RunStep()
    {
        loot.Tick();
        if (agent.State != AgentState.Moving)
            PortalStep();
    }

    // A hit makes a digging pig run on.
    private void Flee()
    {
        portalTimer.Stop();
        if (State == PigState.Portal)
            Model?.AttackRush();   // shows the pig coming out of its hole again
        State = PigState.Running;
        var now = Runtime.Current.Clock.UnpausedTime;
        if (now < nextFleeTime)
            return;
        nextFleeTime = now + this.GetRandom().Range(1f, 3f);
        var place = Transform.Position;
        if (agent.IsOnGround && TryGetRandomNavPosition(ref place, RunRange))
            agent.GoTo(place.Flat());
    }

    private void PortalStep()
    {
        State = PigState.Portal;
        agent.ClearPath();
        Model?.Attack(0);
        portalTimer.Start(row.PortalSec, OnEscape);
    }

    private void OnEscape()
    {
        State = PigState.PortalEnd;
        FinishAttack();
        this.GetUIManager().ShowToast(RowText.GetText("EscapePig"));
    }

    private async Task ShowArrow()
    {
        var arrow = await this.GetSceneObjectFactory().Allocate<AIndicator>(Arrow);
        if (State == PigState.Dead || !IsActive() || indicator != null)
        {
            arrow.Restore();
            return;
        }
        indicator = arrow;
        indicator?.Entity.SetActive(false);
    }

    private void PointAtIt()
    {
        if (!indicator.Exists() || this.GetGameCamera() is not { } camera)
            return;
        indicator.Entity.SetActive(!camera.IsInView(Transform.Position, 0, 0, 0, 0.3f));
        indicator.SetTarget(Transform.Position);
    }
}
