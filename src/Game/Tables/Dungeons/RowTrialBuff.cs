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
