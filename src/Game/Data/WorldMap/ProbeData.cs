namespace Game.Data.WorldMap;

/// <summary>A probe and the heroes away on it.</summary>
public sealed class ProbeData
{
    public int Id;
    public List<int> HeroIds = [];
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.Probe);   // when the probe returns
    public bool started;

    public static ProbeData Default(int id) => new() { Id = id };
}
