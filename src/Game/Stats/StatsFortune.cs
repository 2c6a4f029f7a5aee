namespace Game.Stats;

/// <summary>The bonus that the wheel of fortune has given for today.</summary>
public sealed class StatsFortune(int buffId) : FrameworkObject, IStatsSource, IFortuneActionSource
{
    public float GetFlat(StatsSecondaryType type) => Value(type, AbilityBonusType.Flat);

    public float GetRate(StatsSecondaryType type) => Value(type, AbilityBonusType.Rate);

    public float GetFortuneValue(FortuneActionType action) => Row is var row && row.IsValid() && row.ActionType == action ? row.Value : 0;

    private RowFortuneBuff Row => this.GetTableStore().FindFortuneBuff(buffId);

    private float Value(StatsSecondaryType type, AbilityBonusType bonusType)
    {
        var row = Row;
        return row.IsValid() && row.BonusType == bonusType
            && FortuneBuffQueries.TryGetSecondaryType(row.ActionType, out var improved) && improved == type ? row.Value : 0;
    }
}
