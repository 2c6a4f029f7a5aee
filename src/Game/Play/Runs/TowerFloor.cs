using System.Globalization;

namespace Game.Play.Runs;

/// <summary>A floor of the tower that the player has cleared.</summary>
public static class TowerFloor
{
    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    /// <summary>Whether the player stands on a cleared floor that is not booked yet.</summary>
    public static bool IsCleared => Run.IsRoguelikeDungeon() && Run.GetStage().HasMap() && Run.GetStage().GetCurrentRoom().GetRoomState() >= RoomState.Clear;

    /// <summary>Notes how high the player has come, and gives him the prize of the floor.</summary>
    public static (int Essence, int Amount) Book(DungeonMode mode)
    {
        if (!Run.IsRoguelikeDungeon())
            return default;
        RecordTopFloor(mode);
        var prize = Run.GetRoguelike().GetPrize(Run.GetStage().GetStage());
        if (prize.Amount > 0)
            Run.GetInventory().AddItem(prize.ItemId, prize.Amount);
        return prize;
    }

    /// <summary>Leaves the tower after a cleared floor. The result then lists the prize.</summary>
    public static void Leave(DungeonMode mode)
    {
        if (!mode.TryEnd())
            return;
        Book(mode);
        mode.LeaveToResult();
    }

    private static void RecordTopFloor(DungeonMode mode)
    {
        var (tables, stage) = (DataBase.Current.Tables, Run.GetStage());
        var floor = DungeonQueries.GetStageNumber(tables.FindDungeon(stage.GetDungeon()), stage.GetStage());
        var records = DataBase.Current.GetRecord();
        if (floor <= records.GetRecord(RecordType.TopRoguelike, 0))
            return;
        records.SetRecord(RecordType.TopRoguelike, floor);
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "MarrowTower", 0, floor.ToString(CultureInfo.InvariantCulture)));
    }
}
