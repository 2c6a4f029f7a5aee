namespace Game.Tables.Summons;

/// <summary>A level of a summon, which rises with experience. The levels stand in table order.</summary>
public readonly record struct RowSummonLevel(
    int Id, // id of the summon
    int Level,
    int Exp, // the experience needed for the next level; 0 on the last level
    int NextLevel,
    int CostItemId, int Cost) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class SummonLevelQueries
{
    private static readonly RowKey<RowSummonLevel, int> byId = new(row => row.Id);

    public static RowSummonLevel FindSummonLevel(this ITableStore store, int summonId, int level) =>
        store.FindRows(byId, summonId).FirstOrDefault(row => row.Level == level);

    public static RowSummonLevel FindSummonLevelByExp(this ITableStore store, int summonId, int exp)
    {
        GetLevelByExp(store, summonId, exp, out var level, out _, out _);
        return FindSummonLevel(store, summonId, level);
    }

    public static void GetLevelByExp(ITableStore store, int summonId, int exp, out int level, out int expInLevel, out int expOfLevel) =>
        (level, expInLevel, expOfLevel) = ExpLadder.Climb(store.FindRows(byId, summonId), row => (row.Level, row.Exp), exp);
}
