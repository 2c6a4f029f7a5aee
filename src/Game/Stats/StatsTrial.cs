namespace Game.Stats;

/// <summary>The bonuses of the trials that the player has chosen in the tower.</summary>
public sealed class StatsTrial(StatsTrial.Trial trial) : FrameworkObject, IStatsSource
{
    /// <summary>How often each kind of trial was chosen.</summary>
    public readonly record struct Trial(int STR, int DEX, int INT, int VIT, int LUC);

    public float GetFlat(StatsSecondaryType type) => Sum(type, AbilityBonusType.Flat);

    public float GetRate(StatsSecondaryType type) => Sum(type, AbilityBonusType.Rate);

    private float Sum(StatsSecondaryType type, AbilityBonusType bonusType) =>
        Sum(TrialType.STR, trial.STR, type, bonusType) + Sum(TrialType.DEX, trial.DEX, type, bonusType)
        + Sum(TrialType.INT, trial.INT, type, bonusType) + Sum(TrialType.VIT, trial.VIT, type, bonusType)
        + Sum(TrialType.LUC, trial.LUC, type, bonusType);

    private float Sum(TrialType kind, int level, StatsSecondaryType type, AbilityBonusType bonusType)
    {
        var sum = 0f;
        foreach (var row in TrialBuffQueries.GetTrialBuffs(this.GetTableStore(), kind, level))
        {
            if (row.SecondaryType == type && row.BonusType == bonusType)
                sum += row.Value;
        }
        return sum;
    }
}
