namespace Game.Tables.Stats;

/// <summary>How bonuses are combined with the base value of a stat.</summary>
public enum StatsSecondaryCalcType
{
    None = 0,
    Additive = 1,
    Percent = 2,
    Reduction = 3,
}

/// <summary>How a secondary stat grows with its primary stat, how bonuses change it, and its limits.</summary>
public readonly record struct RowStatsSecondary(
    StatsPrimaryType PrimaryType,
    StatsSecondaryType SecondaryType,
    StatsSecondaryCalcType CalcType,
    float CoefficientPerPrimary,
    float MinValue, float MaxValue,
    string Name) : ITableRow // key of a text
{
    public bool IsValid() => SecondaryType != StatsSecondaryType.None;

    /// <summary>The part of the stat that comes from the points of its primary stat.</summary>
    public float GetSecondaryValue(int primaryPoints, float scale) => CoefficientPerPrimary * Math.Max(primaryPoints, 0) * scale;

    public float CalcFinalValue(float baseValue, int primaryPoints, float scale, float rateBonus, float flatBonus)
    {
        var fromPrimary = GetSecondaryValue(primaryPoints, scale);
        var value = CalcType switch
        {
            StatsSecondaryCalcType.Additive => fromPrimary + baseValue + rateBonus + flatBonus,
            StatsSecondaryCalcType.Percent => ((fromPrimary + 1 + rateBonus) * baseValue) + flatBonus,
            StatsSecondaryCalcType.Reduction => (baseValue / (fromPrimary + 1 + rateBonus)) - flatBonus,
            _ => baseValue,
        };
        return Math.Clamp(value, MinValue, MaxValue);
    }
}

public static class StatsSecondaryQueries
{
    private static readonly RowKey<RowStatsSecondary, StatsSecondaryType> byType = new(row => row.SecondaryType);
    private static readonly RowKey<RowStatsSecondary, StatsPrimaryType> byPrimary = new(row => row.PrimaryType);

    public static RowStatsSecondary FindStatsSecondary(this ITableStore store, StatsSecondaryType type) => store.FindRow(byType, type);

    public static IEnumerable<RowStatsSecondary> GetSecondaryRows(ITableStore store, StatsPrimaryType primaryType) =>
        store.FindRows(byPrimary, primaryType);
}
