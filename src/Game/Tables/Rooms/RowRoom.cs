namespace Game.Tables.Rooms;

/// <summary>A room that can be picked for the map of a stage: one scene, and up to five more scenes laid over it.</summary>
public readonly record struct RowRoom(
    int Id,
    bool Tutorial, // whether the room appears only in the tutorial dungeon
    bool Fixed, // whether the room is only placed by hand and never picked at random
    int Dungeon, int Stage,
    int Group,
    RoomCategory Category,
    RoomType RoomType,
    RoomDifficult Difficult,
    int Chance,
    string Room, // scene keys; "None" where there is no scene
    string Design1, string Design2, string Design3, string Design4, string Design5,
    int Exp) : IChanceRow
{
    public bool IsValid() => Id > 0;

    /// <summary>Also true for the empty row, which stands for "no room fits".</summary>
    public bool IsEmpty() => RoomType == RoomType.Empty;
}

public static class RoomQueries
{
    private static readonly RowKey<RowRoom, int> byId = new(row => row.Id);
    private static readonly RowKey<RowRoom, (int, int, RoomCategory)> byPlace = new(row => (row.Dungeon, row.Stage, row.Category));

    public static RowRoom FindRoom(this ITableStore store, int roomId) => store.FindRow(byId, roomId);

    public static int GetChance(RowRoom row) => row.Chance;

    /// <summary>Picks a random room for a place on the map of a stage. Returns the empty row if all rooms that fit are excluded.</summary>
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
