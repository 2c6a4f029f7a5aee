namespace Game.Data.Runs;

/// <summary>Lays out the rooms of a stage, by hand or by chance. Each call draws a new layout, so a run stores its map.</summary>
public static class MapDataWrapper
{
    private const int MostBuilds = 20;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static IRandom Random => Framework.GetInstance().GetRandom();

    /// <summary>Builds maps until one has a goal. When many tries have found no place for a goal, the stage becomes a straight line of rooms.</summary>
    public static MapData? CreateMap(int dungeon, int stage, RoomDifficult difficult)
    {
        for (var build = 0; build < MostBuilds; build++)
        {
            if (BuildMap(dungeon, stage, difficult) is not { } map)
                return null;
            if (map.IsValid())
                return map;
        }
        Log.Warning($"Invalid map data: no place for a goal in stage {stage} of dungeon {dungeon}");
        return BuildLine(dungeon, stage, difficult);
    }

    public static MapData? BuildMap(int dungeon, int stage, RoomDifficult difficult)
    {
        if (DataBase.Current.IsTutorialDungeon())
            return BuildTutorialMap(dungeon, stage);
        var entries = DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0);
        return FixedStages.Current.FindStage(dungeon, stage, entries) is { } fixedStage
            ? BuildFixedMap(fixedStage)
            : BuildRandomMap(dungeon, stage, difficult);
    }

    /// <summary>Draws a random map, which may lack a goal. Null when there is no such stage.</summary>
    public static MapData? BuildRandomMap(int dungeon, int stage, RoomDifficult difficult)
    {
        var row = Tables.FindStage(stage);
        return row.IsValid() ? new RandomMap(dungeon, row, difficult).Build() : null;
    }

    public static MapData BuildFixedMap(FixedStages.Stage stage)
    {
        var map = new MapData(ableFog: false, stage.sizeX, stage.sizeY);
        foreach (var cell in map.roomDatas)
        {
            if (stage.FindRoom(cell.posX, cell.posY) is not { } room)
                continue;
            var row = Tables.FindRoom(room.roomId);
            if (!row.IsValid())
                throw new InvalidOperationException($"Room doesn't exist {room.roomId}");
            if (row.Category == RoomCategory.Start)
                (map.startX, map.startY) = (cell.posX, cell.posY);
            ApplyRoomRow(cell, row);
        }
        foreach (var link in stage.links)
            LinkRooms(map.GetRoom(link.fromX, link.fromY), map.GetRoom(link.toX, link.toY));
        return map;
    }

    /// <summary>The map of every player's first dungeon: a way with two bends.</summary>
    public static MapData BuildTutorialMap(int dungeon, int stage) => BuildWay(
        new MapData(ableFog: false, 3, 3), dungeon, stage, RoomDifficult.Normal,
        (0, 2, RoomCategory.Start), (1, 2, RoomCategory.Road), (1, 1, RoomCategory.Road2), (2, 1, RoomCategory.Road3), (2, 0, RoomCategory.Goal));

    /// <summary>The room before a stage, in which the player chooses how to play it.</summary>
    public static RoomData CreateReadyRoom(int dungeon, int stage)
    {
        var room = RoomData.Default(fog: false, 0, 0);
        return FillRoom(dungeon, stage, RoomCategory.Ready, RoomDifficult.Normal, room)
            ? room
            : throw new InvalidOperationException($"Ready room not found Dungeon:{dungeon} Stage:{stage}");
    }

    /// <summary>Draws a room from the table for the cell, without the excluded ones; false when none fits.</summary>
    public static bool FillRoom(int dungeon, int stage, RoomCategory category, RoomDifficult difficult, RoomData cell, IReadOnlySet<string>? excluded = null) =>
        TryApply(cell, RoomQueries.PickRoom(Tables, dungeon, stage, category, difficult, DataBase.Current.IsTutorialDungeon(), excluded));

    /// <summary>The name of the map that the room is built from. Stages share these maps, but each has table rows of its own for them.</summary>
    public static string FindName(RoomData cell) => Tables.FindRoom(cell.roomId).Room;

    public static bool FillRoomOfType(
        int dungeon, int stage, RoomCategory category, RoomType type, RoomDifficult difficult, RoomData cell) =>
        TryApply(cell, RoomQueries.PickRoomOfType(Tables, dungeon, stage, category, type, difficult, DataBase.Current.IsTutorialDungeon()));

    public static void ApplyRoomRow(RoomData cell, RowRoom row)
    {
        (cell.roomId, cell.roomCategory, cell.roomType) = (row.Id, row.Category, row.RoomType);
        cell.roomState = row.RoomType switch
        {
            var type when type.HasFight() => RoomState.Ready,
            RoomType.Empty => cell.roomState,
            _ => RoomState.Clear,   // rooms without a fight count as cleared from the start
        };
    }

    /// <summary>Picks one of the free cells around this one by chance.</summary>
    public static bool PickEmptyNeighbour(MapData map, RoomData cell, int margin, out RoomData neighbour)
    {
        List<RoomData> free = [];
        foreach (var (x, y) in ((int, int)[])[(1, 0), (-1, 0), (0, 1), (0, -1)])
        {
            if (map.TryGetEmptyRoom(cell.posX + x, cell.posY + y, margin, out var candidate))
                free.Add(candidate);
        }
        neighbour = free.Count > 0 ? Shuffle(free).First() : cell;
        return free.Count > 0;
    }

    /// <summary>Opens a door between two neighbours.</summary>
    public static void LinkRooms(RoomData a, RoomData b)
    {
        if (a.roomType == RoomType.Empty || b.roomType == RoomType.Empty)
            throw new InvalidOperationException("Can't link Empty Room");
        var (from, to) = (b.posX - a.posX, b.posY - a.posY) switch
        {
            (1, 0) => (DoorType.East, DoorType.West),
            (-1, 0) => (DoorType.West, DoorType.East),
            (0, 1) => (DoorType.South, DoorType.North),
            (0, -1) => (DoorType.North, DoorType.South),
            _ => throw new InvalidOperationException($"Can't link Far Room ({a.posX}, {a.posY})  ({b.posX}, {b.posY})"),
        };
        a.AddDoor(from);
        b.AddDoor(to);
    }

    private static MapData BuildLine(int dungeon, int stage, RoomDifficult difficult)
    {
        var row = Tables.FindDungeon(dungeon);
        var map = BuildWay(
            new MapData(row.HasFog(), 3, 1), dungeon, stage, difficult,
            (0, 0, RoomCategory.Start), (1, 0, RoomCategory.Road), (2, 0, RoomCategory.Goal));
        map.startX = row.IsMainDungeon() ? 0 : 1;
        return map;
    }

    /// <summary>Fills the cells and links each to the one before. The player begins in the first one.</summary>
    private static MapData BuildWay(
        MapData map, int dungeon, int stage, RoomDifficult difficult, params ReadOnlySpan<(int X, int Y, RoomCategory Category)> way)
    {
        (map.startX, map.startY) = (way[0].X, way[0].Y);
        RoomData? last = null;
        foreach (var (x, y, category) in way)
        {
            var cell = map.GetRoom(x, y);
            if (!FillRoom(dungeon, stage, category, difficult, cell))
                throw new InvalidOperationException(last == null ? "Start room not found" : "Road room not found");
            if (last != null)
                LinkRooms(last, cell);
            last = cell;
        }
        return map;
    }

    private static bool TryApply(RoomData cell, RowRoom row)
    {
        if (row.IsEmpty())
            return false;
        ApplyRoomRow(cell, row);
        return true;
    }

    internal static IEnumerable<RoomData> Shuffle(IEnumerable<RoomData> rooms) => Random.Pick(rooms, int.MaxValue);
}
