using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Play;

namespace Game.Rooms.Monsters;

/// <summary>Spawns one monster, and reports its death.</summary>
public sealed class AMonsterSpawner : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    public bool setupSpawn;      // spawned before the hero comes in
    public bool runningMonster;
    public bool bystander;       // the monster cannot be attacked
    public int monsterId;
    public float spawnDelay;
    public float spawnRandomDelay = 1;

    private State state = State.Ready;
    private bool isWarmedUp;

    public enum State
    {
        /// <summary>The spawner is not used in this run.</summary>
        Lock = 0,
        Ready = 1,
        Spawn = 2,

        /// <summary>The monster is dead, or the room is over.</summary>
        Clear = 3,
    }

    public event Action? OnDead;

    /// <summary>Whether the spawner waits until its group lets all its monsters appear together.</summary>
    public bool IsGrouped { get; set; }

    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private RowMonsterNew Row => this.GetTableStore().FindMonsterNew(monsterId);

    public async Task RoomSetup()
    {
        if (Entity.Get<AMonsterSpawnerLayer>() is { } layer && !layer.IsLayerActive())
            state = State.Lock;
        if (state == State.Lock)
            return;
        Mode?.AddSurprisePlace(Transform.Position);
        if (!isWarmedUp)
            await MonsterWarmUp();
        isWarmedUp = true;
        state = State.Ready;
        if (setupSpawn)
            Spawn();
    }

    public void OnRoomStart()
    {
        if (!setupSpawn)
            Spawn();
    }

    public void OnRoomClear() => End();

    public void OnRoomFinish() => End();

    public void Spawn()
    {
        if (state != State.Ready || IsGrouped || !Entity.ActiveSelf)
            return;
        (state, IsGrouped) = (State.Spawn, true);
        SpawnMonster().Forget();
    }

    private async Task SpawnMonster()
    {
        var row = Row;
        var monster = await this.GetSceneObjectFactory().Allocate<AMonster>(row.Path)
            ?? throw new KeyNotFoundException($"There is no monster '{row.Path}'");
        try
        {
            monster.Entity.SetActive(false);
            monster.CallDead += OnMonsterDead;
            monster.CallHit += OnMonsterHit;
            Mode?.RegisterMonster(monster);
            monster.IsRunningMonster = runningMonster;
            if (row.Type != MonsterType.Boss)
                await Wait.Seconds(spawnDelay + this.GetRandom().Range(0, spawnRandomDelay), GetCancellationToken());
            monster.Entity.SetActive(true);
            monster.AbleTarget(!bystander);
            await monster.SetUp(monsterId, Transform.Position);
        }
        catch
        {
            // A monster that failed to appear must not count as alive, since the room could never be cleared.
            Forget(monster);
            monster.Restore();
            throw;
        }
    }

    private async Task MonsterWarmUp()
    {
        var row = Row;
        if (!row.IsValid())
            return;
        await Wait.ForTime();
        if (await this.GetSceneObjectFactory().Allocate<AMonster>(row.Path) is { } monster)
        {
            monster.WarmUp(Transform.Position);
            Reserve(monster);
        }
        await Task.WhenAll(WeaponWarmUp(row.WeaponId1), WeaponWarmUp(row.WeaponId2), WeaponWarmUp(row.WeaponId3));
    }

    private async Task WeaponWarmUp(int weaponId)
    {
        var row = this.GetTableStore().FindWeaponNew(weaponId);
        if (!row.IsValid() || await this.GetSceneObjectFactory().Allocate<AWeapon>(row.Path) is not { } weapon)
            return;
        await weapon.WarmUp(weaponId);
        Reserve(weapon);
    }

    private void Reserve(SceneObject one)
    {
        if (Entity.GetInParents<ARoomRoot>() is { } room)
            room.Reserve(one);
        else
            one.Restore();
    }

    private void OnMonsterHit(ACharacter character)
    {
        if (this.GetPlayer()?.Stats.RollRelic(RelicActionType.HitGold, 0) == true)
            Mode?.SpawnGold(1, character.GetPosition(), character.GetPosition());
    }

    private void OnMonsterDead(ACharacter character)
    {
        if (character is not AMonster monster)
            throw new InvalidOperationException("Dead monster is not a monster");
        Forget(monster);
        Mode?.DropItems(monster.GetDropId(), monster.GetPosition(), monster.GetPosition());
        KillRecords.CountForRoom(monster);
        this.GetPlayer()?.Fever.AddCumulate(Configs.Current.killCumulateFever);
        state = State.Clear;
        OnDead?.Invoke();
    }

    private void Forget(AMonster monster)
    {
        monster.CallDead -= OnMonsterDead;
        monster.CallHit -= OnMonsterHit;
    }

    private void End()
    {
        state = State.Clear;
        if (!bystander)   // he also stands there when the player comes back to a room that is over
            CancelTasks();
    }
}
