namespace Game.Stats;

/// <summary>The bonuses of the relics in the hero's open slots.</summary>
public sealed class StatsRelic(IEnumerable<StatsRelic.Relic> relics) : FrameworkObject, IStatsSource, IRelicActionSource
{
    private readonly Relic[] held = [.. relics.Where(relic => relic.IsValid())];
    private readonly float?[] actionValues = new float?[(int)RelicActionType.CriticalDamage + 1];

    public readonly record struct Relic(int RelicId, int Level)
    {
        public bool IsValid() => RelicId >= 1 && Level > 0;
    }

    public float GetFlat(StatsSecondaryType type) => Sum(type, AbilityBonusType.Flat);

    public float GetRate(StatsSecondaryType type) => Sum(type, AbilityBonusType.Rate);

    public float GetRelicValue(RelicActionType action)
    {
        if (actionValues[(int)action] is { } known)
            return known;
        var sum = 0f;
        foreach (var relic in held)
        {
            if (RowOf(relic) is var row && row.IsValid() && row.ActionType == action)
                sum += row.GetLevelValue(relic.Level);
        }
        actionValues[(int)action] = sum;
        return sum;
    }

    private RowRelicNew RowOf(Relic relic) => this.GetTableStore().FindRelicNew(relic.RelicId);

    private float Sum(StatsSecondaryType type, AbilityBonusType bonusType)
    {
        var sum = 0f;
        foreach (var relic in held)
        {
            var row = RowOf(relic);
            if (row.IsValid() && row.BonusType == bonusType
                && RelicNewQueries.TryGetSecondaryType(row.ActionType, out var improved) && improved == type)
                sum += row.GetLevelValue(relic.Level);
        }
        return sum;
    }
}
