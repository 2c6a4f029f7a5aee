namespace Game.Tables.Dungeons;

/// <summary>An area of the world map. Each area names the one before it and the one after it.</summary>
public readonly record struct RowDungeonArea(
    int Area,
    bool Lock,
    int FirstDungeon,
    int Condition, // the area before this one; below 1 for the first area of a chain
    int Next) : ITableRow // below 1 ends the chain
{
    public bool IsValid() => Area > 0;
}

public static class DungeonAreaQueries
{
    private static readonly RowKey<RowDungeonArea, int> byArea = new(row => row.Area);

    public static RowDungeonArea FindDungeonArea(this ITableStore store, int area) => store.FindRow(byArea, area);
}
