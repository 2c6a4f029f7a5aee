namespace Game.Tables.Rooms;

/// <summary>A stage of a dungeon: the size of its map, and how many rooms of each kind it gets. Minimum and maximum are both possible.</summary>
public readonly record struct RowStage(
    int Id,
    int Dungeon,
    int RoadCountMin, int RoadCountMax, // rooms on the way from start to goal
    int TreeCountMin, int TreeCountMax, // side branches that leave the way from start to goal
    int ShopCountMin, int ShopCountMax,
    int ChestCountMin, int ChestCountMax,
    int HealthCountMin, int HealthCountMax,
    int SizeX, int SizeY, // the size of the map in rooms, without the border around it
    int HardBouns,
    int Exp,
    int HardDamageUp, int HardHealthUp, int HardTrapDamageUp, // on hard, the damage and health of monsters and the damage of traps: 1500 stands for one and a half times the usual
    int NextStage) : ITableRow // 0 on the last one
{
    public bool IsValid() => Id > 0;

    // The grid of the map has a border of one empty cell on each side.
    public int GetGridWidth() => SizeX + 2;

    public int GetGridHeight() => SizeY + 2;
}

public static class StageQueries
{
    private static readonly RowKey<RowStage, int> byId = new(row => row.Id);

    public static RowStage FindStage(this ITableStore store, int stageId) => store.FindRow(byId, stageId);
}
