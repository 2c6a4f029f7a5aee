namespace Game.Data.Store;

/// <summary>Reads and changes how many rewards the player has claimed from one series of free items.</summary>
public readonly struct FreeItemDataWrapper(FreeItemData data)
{
    private readonly FreeItemData _data = data;

    public int GetId() => _data.id;

    public int GetStep() => _data.step;

    /// <summary>Marks the next reward as claimed and returns how many were claimed before it.</summary>
    public int Reward() => _data.step++;

    /// <summary>Starts the series of free items anew when a new day has begun.</summary>
    public void Renew()
    {
        if (!GetSchedule().IsPassed())
            return;
        GetSchedule().SetToTomorrow();
        ResetStep();
    }

    public void ResetStep() => _data.step = 0;

    /// <summary>When the series of free items starts anew.</summary>
    public ScheduleInfoDataWrapper GetSchedule() => new(_data.schedule);
}
