namespace Game.Tables.Rooms;

/// <summary>A room that can be drawn for the map of a stage: one scene, and up to five more laid over it.</summary>
public readonly record struct RowRoom(
    int Id,
    bool Tutorial, // only for the tutorial dungeon
    bool Fixed, // never drawn, only placed by hand
    int Dungeon, int Stage,
    int Group,
    RoomCategory Category,
    RoomType RoomType,
    RoomDifficult Difficult,
    int Chance,
    string Room, // scene keys; "None" is an empty place
    string Design1, string Design2, string Design3, string Design4, string Design5,
    int Exp) : IChanceRow
{
    public bool IsValid() => Id > 0;

    /// <summary>Also true for the empty row, which a draw gives when no room fits.</summary>
    public bool IsEmpty() => RoomType == RoomType.Empty;
}

public static class RoomQueries
{
    private static readonly RowKey<RowRoom, int> byId = new(row => row.Id);
    private static readonly RowKey<RowRoom, (int, int, RoomCategory)> byPlace = new(row => (row.Dungeon, row.Stage, row.Category));

    public static RowRoom FindRoom(this ITableStore store, int roomId) => store.FindRow(byId, roomId);

    public static int GetChance(RowRoom row) => row.Chance;

    /// <summary>Draws a room for a place on the map of a stage. The empty row if no room fits that is not excluded.</summary>
    public static RowRoom PickRoom(
        ITableStore store, int dungeon, int stage, RoomCategory category, RoomDifficult difficult, bool tutorial, IReadOnlySet<string>? excluded = null) =>
        WeightedDraw.Pick(FindCandidates(store, dungeon, stage, category, difficult, tutorial).Where(row => excluded?.Contains(row.Room) != true));

    public static RowRoom PickRoomOfType(
        ITableStore store, int dungeon, int stage, RoomCategory category, RoomType roomType, RoomDifficult difficult, bool tutorial) =>
        WeightedDraw.Pick(
            FindCandidates(store, dungeon, stage, category, difficult, tutorial).Where(row => row.RoomType == roomType));

    private static IEnumerable<RowRoom> FindCandidates(
        ITableStore store, int dungeon, int stage, RoomCategory category, RoomDifficult difficult, bool tutorial) =>
        store.FindRows(byPlace, (dungeon, stage, category)).Where(row =>
            !row.Fixed && row.Tutorial == tutorial && (row.Difficult == RoomDifficult.Common || row.Difficult == difficult));
}
