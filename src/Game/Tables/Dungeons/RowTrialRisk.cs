namespace Game.Tables.Dungeons;

/// <summary>The things that a trial can make harder.</summary>
public enum TrialRiskType
{
    MonsterDamageUp = 0,
    MonsterSpeedUp = 1,
    TimeReduce = 2,
    MonsterSpawnerLayer = 3,
    TrapLayer = 4,
}

/// <summary>What a level in a trial makes harder.</summary>
public readonly record struct RowTrialRisk(
    TrialType Trial,
    int Level,
    TrialRiskType RiskType,
    float Value) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class TrialRiskQueries
{
    private static readonly RowKey<RowTrialRisk, (TrialType, int)> byLevel = new(row => (row.Trial, row.Level));

    public static RowTrialRisk FindTrialRisk(this ITableStore store, TrialType trial, int level) =>
        store.FindRow(byLevel, (trial, level));
}
