namespace Game.Tables.Dungeons;

/// <summary>A bonus that a level in a trial grants.</summary>
public readonly record struct RowTrialBuff(
    TrialType Trial,
    int Level,
    StatsSecondaryType SecondaryType,
    AbilityBonusType BonusType,
    float Value) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class TrialBuffQueries
{
    private static readonly RowKey<RowTrialBuff, (TrialType, int)> byLevel = new(row => (row.Trial, row.Level));

    public static IEnumerable<RowTrialBuff> GetTrialBuffs(ITableStore store, TrialType trial, int level) =>
        store.FindRows(byLevel, (trial, level));
}
