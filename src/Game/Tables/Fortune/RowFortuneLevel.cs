namespace Game.Tables.Fortune;

/// <summary>A level of the fortune wheel. The levels stand in table order.</summary>
public readonly record struct RowFortuneLevel(
    int Level,
    int Exp, // the experience that leads to the next level; 0 on the last
    int NextLevel) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class FortuneLevelQueries
{
    public static void GetLevelByExp(ITableStore store, int exp, out int level, out int expInLevel, out int expOfLevel) =>
        (level, expInLevel, expOfLevel) = ExpLadder.Climb(store.GetRows<RowFortuneLevel>(), row => (row.Level, row.Exp), exp);
}
