namespace Game.Data.WorldMap;

/// <summary>Reads and changes stars, probes and areas.</summary>
public sealed class WorldMapDataWrapper(WorldMapData data)
{
    private readonly WorldMapData _data = data;
}
