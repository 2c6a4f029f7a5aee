namespace Game.Data.Progress;

/// <summary>The player's timers by id.</summary>
public sealed class ScheduleData
{
    public List<ScheduleInfoData> list = [];

    public static ScheduleData Default() => new();
}

/// <summary>One timer of the player, in his list of timers or inside another record.</summary>
public sealed class ScheduleInfoData
{
    public ScheduleDataId id;
    public long at;   // the time at which the timer passes, in ticks; 0 when it was never set

    public static ScheduleInfoData Default(ScheduleDataId id) => new() { id = id };
}
