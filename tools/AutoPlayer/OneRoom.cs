namespace AutoPlayer;

/// <summary>Starts a run with only one room to play, between a start in the west and a goal in the east.</summary>
public static class OneRoom
{
    /// <summary>Starts the run. The hero has a gun and a companion, and enters the room from the west when the dungeon mode is next entered.</summary>
    /// <param name="map">the name of the room's map</param>
    /// <param name="dungeonId">the dungeon to play it in; 0 for the first one that has the room</param>
    public static void Begin(string map, int dungeonId = 0)
    {
        var data = DataBase.Current;
        var rows = data.Tables.GetRows<RowRoom>().ToList();
        var room = rows.Find(row => row.Room == map && (dungeonId == 0 || row.Dungeon == 0 || row.Dungeon == dungeonId));
        if (!room.IsValid())
            throw new InvalidOperationException($"There is no room '{map}' in dungeon {dungeonId}");
        var dungeon = room.Dungeon > 0 ? room.Dungeon : Math.Max(1, dungeonId);
        var stageId = room.Stage > 0 ? room.Stage : data.Tables.FindDungeon(dungeon).StartStage;
        var isStart = room.Category == RoomCategory.Start;
        FixedStages.Current = new FixedStages
        {
            stages =
            [
                new FixedStages.Stage
                {
                    dungeonId = dungeon,
                    stageId = stageId,
                    enterDungeonCount = data.GetRecord().GetRecord(RecordType.EnterDungeon, 0),
                    sizeX = 3,
                    sizeY = 1,
                    rooms = [new() { roomId = isStart ? room.Id : Find(RoomCategory.Start) }, new() { roomId = isStart ? Find(RoomCategory.Road) : room.Id, x = 1 }, new() { roomId = Find(RoomCategory.Goal), x = 2 }],
                    links = [new() { toX = 1 }, new() { fromX = 1, toX = 2 }],
                },
            ],
        };
        data.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
        data.StartDungeonRun(dungeon, stageId);
        var run = data.GetDungeon();
        if (!isStart)
            run.GetStage().MoveRight();
        run.GetHero().GetMovingWeapon().SetId(1101);
        run.GetHero().GetFixedWeapon().SetId(2101);

        int Find(RoomCategory category) => rows.Find(row => row.Category == category && row.Dungeon == dungeon).Id;
    }
}
