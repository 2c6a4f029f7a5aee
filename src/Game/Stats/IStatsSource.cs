namespace Game.Stats;

/// <summary>Something that improves a hero's stats: stars, armour, relics or the fortune of the day.</summary>
public interface IStatsSource
{
    /// <summary>The fixed amount that this source adds to a stat.</summary>
    float GetFlat(StatsSecondaryType type);

    /// <summary>The share by which this source raises a stat.</summary>
    float GetRate(StatsSecondaryType type);
}

/// <summary>Something whose relics have effects that are not stats, such as lower prices in shops.</summary>
public interface IRelicActionSource
{
    float GetRelicValue(RelicActionType action);
}

/// <summary>Something that gives the effects of the day's fortune that are not stats, such as lower prices in shops.</summary>
public interface IFortuneActionSource
{
    float GetFortuneValue(FortuneActionType action);
}
