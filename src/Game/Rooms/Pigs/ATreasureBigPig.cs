using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Rooms.Goals;

namespace Game.Rooms.Pigs;

/// <summary>The big treasure pig, which walks through a room of its own and can take many hits.</summary>
public sealed class ATreasureBigPig : AFoe, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    private const float Speed = 1;
    private const float BumpForce = 5;
    private const float BumpSec = 0.5f;

    public required APath startPath;
    public required AClear clear;   // the portal that leads out of the room when the fight is over
    public required ATrigger touch;

    private readonly PigLoot loot;
    private APath? currentPath;

    public ATreasureBigPig() => loot = new PigLoot(this, FindPlaceNearby);

    public enum PigState
    {
        Waiting,
        Running,
        Finished,
    }

    public PigState State { get; private set; }

    protected override void Init()
    {
        base.Init();
        SetIsActive(true);   // switched on here, since the pig belongs to its room and does not come from a pool
        currentPath = startPath;
        clear.Entity.SetActive(false);
        touch.Entered += OnBodyContact;
    }

    public void OnRoomStart()
    {
        var dungeonId = DataBase.Current.GetDungeon().GetStage().GetDungeon();
        var row = this.GetTableStore().FindTreasurePig(dungeonId, 1);
        if (!row.IsValid())
            throw new InvalidOperationException($"Invalid TreasurePig Id {dungeonId}");
        SetHealth(row.Health, row.Health, 0);
        loot.Begin(row);
        this.GetMode<DungeonMode>()?.RegisterMonster(this);
        Enter().Forget();
    }

    public void OnRoomClear() => Finish();

    public void OnRoomFinish() => Finish();

    public override void Spawned()
    {
        ReleaseCamera();
        if (State == PigState.Waiting)
            State = PigState.Running;
    }

    public override HitterType GetHitterType() => HitterType.TreasurePig;

    public override bool IsTargetable() => base.IsTargetable() && State == PigState.Running;

    public override bool IsInvincible() => !IsTargetable();

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (State != PigState.Running)
            return;
        loot.Tick();
        if (IsMoving() || currentPath == null)
            return;
        currentPath = currentPath.GetNext();
        if (currentPath == null)
            return;
        SetDirection((currentPath.Transform.Position - Transform.Position).ToUnit());
        MoveTo(currentPath.Transform.Position, Speed, lockVelocity: true);
    }

    protected override void OnDamaged(in HitInfo hitInfo)
    {
        base.OnDamaged(hitInfo);
        loot.Count(hitInfo.Damage);
    }

    protected override void OnDead(in HitInfo hitInfo)
    {
        base.OnDead(hitInfo);
        loot.Count(hitInfo.Damage);
        (State, currentPath) = (PigState.Finished, null);
        StopMove();
        loot.DropLast(FindPlaceNearby());
        clear.Entity.SetActive(true);
        if (this.GetMode<DungeonMode>() is not { } mode)
            return;
        Entity.SetParent(mode.GetRoomRoot()?.Entity);   // leaves the parent of the living monsters, since the dead pig must not count as alive
        mode.CheckRoomClear();
    }

    private void OnBodyContact(Collider other)
    {
        if (GetHp() > 0 && other.Entity.Get<APlayer>() is { } hero)
            hero.KnockBack((hero.GetCenterPosition() - GetCenterPosition()).ToUnit() * BumpForce, BumpSec);
    }

    private async Task Enter()
    {
        await HoldCamera(Transform.Position);
        Model?.Spawn();
        spawnSound?.PlaySound(true);
    }

    private void Finish()
    {
        (State, currentPath) = (PigState.Finished, null);
        StopMove();
        ReleaseCamera();
        if (this.GetMode<DungeonMode>()?.GetRoomRoot() is { } room)
            Entity.SetParent(room.Entity);
    }

    private Vector3 FindPlaceNearby()
    {
        var random = this.GetRandom();
        return Transform.Position + new Vector3(random.InsideUnitCircle() * random.Range(0.5f, 1.5f), 0);
    }
}
