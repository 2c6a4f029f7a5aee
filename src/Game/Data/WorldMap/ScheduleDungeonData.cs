namespace Game.Data.WorldMap;

/// <summary>A timer attached to one dungeon.</summary>
public sealed class ScheduleDungeonData
{
    public int Id;
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.None);
}
