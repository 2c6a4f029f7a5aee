namespace Game.Tables.Stats;

/// <summary>How bonuses join the base value of a stat.</summary>
public enum StatsSecondaryCalcType
{
    None = 0,
    Additive = 1,
    Percent = 2,
    Reduction = 3,
}

/// <summary>How a secondary stat grows with its primary stat, takes bonuses in and is bounded.</summary>
public readonly record struct RowStatsSecondary(
    StatsPrimaryType PrimaryType,
    StatsSecondaryType SecondaryType,
    StatsSecondaryCalcType CalcType,
    float CoefficientPerPrimary,
    float MinValue, float MaxValue,
    string Name) : ITableRow // text key
{
    public bool IsValid() => SecondaryType != StatsSecondaryType.None;
}
