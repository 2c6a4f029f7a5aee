namespace Game.Stats;

/// <summary>Something that improves a hero's stats: stars, armour, relics or the fortune of the day.</summary>
public interface IStatsSource
{
    /// <summary>The amount that is added to a stat.</summary>
    float GetFlat(StatsSecondaryType type);

    /// <summary>The share by which a stat grows.</summary>
    float GetRate(StatsSecondaryType type);
}

/// <summary>The effects of relics that are not stats.</summary>
public interface IRelicActionSource
{
    float GetRelicValue(RelicActionType action);
}

/// <summary>The effects of the day's fortune that are not stats.</summary>
public interface IFortuneActionSource
{
    float GetFortuneValue(FortuneActionType action);
}
