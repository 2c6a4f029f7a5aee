using System.Numerics;
using Game.Fights;

namespace Game.Rooms.Pigs;

/// <summary>Decides for each visit of a room whether a pig comes, and when.</summary>
public sealed class TreasurePigEvent : FrameworkObject
{
    private const int Tries = 10;
    private const float Step = 0.5f;

    private bool isArmed;
    private bool isSpawned;
    private double spawnTime;
    private Vector3 position;
    private RowTreasurePig row;
    private ATreasurePig? pig;

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    /// <param name="place">the pig appears near this place</param>
    public void SetUp(Vector3 place)
    {
        var room = Run.GetStage().GetCurrentRoom();
        if (DataBase.Current.IsTutorialDungeon() || !Run.IsNormalDungeon() || room.GetRoomState() == RoomState.Finish || !room.IsAblePig())
            return;
        row = FindRow();
        if (!row.IsValid())
            return;
        (int, int, int)? odds = room.GetRoomType() switch
        {
            RoomType.Monster => (row.ChanceMonster, row.SecMinMonster, row.SecMaxMonster),
            RoomType.Trap => (row.ChanceTrap, row.SecMinTrap, row.SecMaxTrap),
            RoomType.Chest => (row.ChanceChest, row.SecMinChest, row.SecMaxChest),
            _ => null,
        };
        if (odds is not var (chance, earliest, latest) || this.GetPlayer()?.Stats.RollRelic(RelicActionType.TreasurePig, NumberFormat.PerMilleToFloat(chance)) != true)
            return;
        this.GetSceneObjectFactory().Reserve<ATreasurePig>(row.Path, 1);
        (position, isArmed, isSpawned) = (place, true, false);
        spawnTime = Runtime.Current.Clock.UnpausedTime + this.GetRandom().Range(earliest, Math.Max(earliest, latest - 1));
    }

    public void TrySpawnPig()
    {
        if (!isArmed || isSpawned || Runtime.Current.Clock.UnpausedTime < spawnTime)
            return;
        isSpawned = true;
        this.GetSceneObjectFactory().AllocateThen<ATreasurePig>(row.Path, OnPigLoaded);
    }

    public override void OnRestore()
    {
        (isArmed, isSpawned, spawnTime) = (false, false, 0);
        pig.Restore();
        pig = null;
        base.OnRestore();
    }

    private static RowTreasurePig FindRow()
    {
        var (tables, stage) = (DataBase.Current.Tables, Run.GetStage());
        var dungeon = tables.FindDungeon(stage.GetDungeon());
        return tables.FindTreasurePig(dungeon.Id, DungeonQueries.GetStageNumber(dungeon, stage.GetStage()));
    }

    private void OnPigLoaded(ATreasurePig? loaded)
    {
        if (!isArmed || loaded == null)
        {
            loaded.Restore();   // the hero has left the room while the pig was loading
            return;
        }
        pig = loaded;
        pig.SetUp(row.Id, row.Floor, FindSpawnPoint(position));
        pig.Spawn();
        Run.GetStage().GetCurrentRoom().DisablePig();
    }

    // Tries random steps from a place until one ends on free ground.
    private static Vector3 FindSpawnPoint(Vector3 around)
    {
        var place = around.Flat();
        for (var i = 0; i < Tries; i++)
        {
            place += Framework.GetInstance().GetRandom().InsideUnitCircle() * Step;
            if (Runtime.Current.Navigation.FindNearest(place, Step, out _))
                break;
        }
        return new Vector3(place, 0);
    }
}
