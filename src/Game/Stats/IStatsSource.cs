namespace Game.Stats;

/// <summary>Something that makes a hero better: a star, a piece of armour, a relic, a lucky day.</summary>
public interface IStatsSource
{
    /// <summary>An amount of its own.</summary>
    float GetFlat(StatsSecondaryType type);

    /// <summary>A share of the value.</summary>
    float GetRate(StatsSecondaryType type);
}

/// <summary>Answers for what relics do beside the stats.</summary>
public interface IRelicActionSource
{
    float GetRelicValue(RelicActionType action);
}

/// <summary>Answers for what the day's fortune does beside the stats.</summary>
public interface IFortuneActionSource
{
    float GetFortuneValue(FortuneActionType action);
}
