namespace Game.Data.WorldMap;

/// <summary>How far the areas of the second world are open.</summary>
public sealed class AreaData
{
    public int currentArea;   // the latest area reached; 0 before the second world is open
    public List<int> clearDungeonIds = [];
    public int pendingOpenArea;   // an area that has been opened but not shown on the map yet

    public static AreaData Default() => new();
}
