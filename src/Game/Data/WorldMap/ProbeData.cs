namespace Game.Data.WorldMap;

/// <summary>An expedition (called probe in the code) and the heroes who are away on it.</summary>
public sealed class ProbeData
{
    public int Id;
    public List<int> HeroIds = [];
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.Probe);   // when the expedition returns
    public bool started;

    public static ProbeData Default(int id) => new() { Id = id };
}
