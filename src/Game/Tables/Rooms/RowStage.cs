namespace Game.Tables.Rooms;

/// <summary>
/// A stage of a dungeon: the size of its map, and how many rooms of each kind it gets. Both ends of a range are included.
/// </summary>
public readonly record struct RowStage(
    int Id,
    int Dungeon,
    int RoadCountMin, int RoadCountMax, // rooms on the way from start to goal
    int TreeCountMin, int TreeCountMax, // branches off that way
    int ShopCountMin, int ShopCountMax,
    int ChestCountMin, int ChestCountMax,
    int HealthCountMin, int HealthCountMax,
    int SizeX, int SizeY, // in cells, without the border
    int HardBouns,
    int Exp,
    int HardDamageUp, int HardHealthUp, int HardTrapDamageUp, // per mille of the usual values, for hard runs
    int NextStage) : ITableRow // 0 on the last one
{
    public bool IsValid() => Id > 0;

    // A border of one cell surrounds the rooms.
    public int GetGridWidth() => SizeX + 2;

    public int GetGridHeight() => SizeY + 2;
}

public static class StageQueries
{
    private static readonly RowKey<RowStage, int> byId = new(row => row.Id);

    public static RowStage FindStage(this ITableStore store, int stageId) => store.FindRow(byId, stageId);
}
