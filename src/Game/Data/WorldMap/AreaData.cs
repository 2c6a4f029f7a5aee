namespace Game.Data.WorldMap;

/// <summary>How far the areas of the second world are open.</summary>
public sealed class AreaData
{
    public int currentArea;   // 0: none yet
    public List<int> clearDungeonIds = [];
    public int pendingOpenArea;   // opened, but not shown on the map yet

    public static AreaData Default() => new();
}
