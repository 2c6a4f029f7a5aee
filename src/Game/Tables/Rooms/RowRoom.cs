namespace Game.Tables.Rooms;

/// <summary>A room that the map of a stage can draw, made of one scene and up to five more laid over it.</summary>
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
    int Exp) : ITableRow
{
    public bool IsValid() => Id > 0;

    /// <summary>Also true for the empty row, which a draw without rooms gives.</summary>
    public bool IsEmpty() => RoomType == RoomType.Empty;
}

public static class RoomQueries
{
    private static readonly RowKey<RowRoom, int> ById = new(row => row.Id);

    public static RowRoom FindRoom(ITableStore store, int roomId) => store.FindRow(ById, roomId);

    public static int GetChance(RowRoom row) => row.Chance;
}
