namespace Game.Data.WorldMap;

/// <summary>What the world map remembers of dungeons, expeditions and areas.</summary>
public sealed class WorldMapData
{
    public List<ProbeData> probes = [];
    public List<ScheduleDungeonData> scheduleDungeons = [];
    public List<DungeonStarData> dungeonStars = [];
    public AreaData areaData = new();

    public static WorldMapData Default() => new();
}
