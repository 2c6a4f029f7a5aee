namespace Game.Data.WorldMap;

/// <summary>A timer for one dungeon. The game uses none, but their list is part of the save format.</summary>
public sealed class ScheduleDungeonData
{
    public int Id;
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.None);
}
