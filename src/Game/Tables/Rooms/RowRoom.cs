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
}
