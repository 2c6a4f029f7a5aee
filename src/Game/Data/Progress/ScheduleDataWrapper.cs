namespace Game.Data.Progress;

/// <summary>Reads and changes the player's timers.</summary>
public sealed class ScheduleDataWrapper(ScheduleData data)
{
    private readonly ScheduleData _data = data;
}
