namespace Game.Tables.Ranks;

/// <summary>What the next operation rank needs. A condition of 0 is always met.</summary>
public readonly record struct RowOperationRank(
    int Level,
    int Dungeon, int Star, int Combat,
    int Nut) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class OperationRankQueries
{
    private static readonly RowKey<RowOperationRank, int> byLevel = new(row => row.Level);

    /// <summary>What a player with this operation rank needs for the next one. The last rank has no row.</summary>
    public static RowOperationRank FindOperationRank(this ITableStore store, int level) => store.FindRow(byLevel, level);
}
