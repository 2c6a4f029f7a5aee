namespace Game.Data.Progress;

public sealed class ScheduleDataWrapper(ScheduleData data)
{
    private readonly ScheduleData _data = data;

    /// <summary>The timer with that id. It is made when there is none yet; a new timer has already passed.</summary>
    public ScheduleInfoDataWrapper GetSchedule(ScheduleDataId id)
    {
        foreach (var known in _data.list)
        {
            if (known.id == id)
                return new ScheduleInfoDataWrapper(known);
        }
        var schedule = ScheduleInfoData.Default(id);
        _data.list.Add(schedule);
        return new ScheduleInfoDataWrapper(schedule);
    }

    public void RemoveSchedule(ScheduleDataId id) => _data.list.RemoveAll(schedule => schedule.id == id);
}
