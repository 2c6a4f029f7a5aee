namespace Game.Data.Progress;

/// <summary>Reads and sets one timer. No timer passes while the game does not know the time.</summary>
public readonly struct ScheduleInfoDataWrapper(ScheduleInfoData? data)
{
    private readonly ScheduleInfoData? _data = data;

    public bool IsValid() => _data is { id: > 0 };

    public DateTime GetAt() => new(Math.Clamp(_data?.at ?? 0, 0, DateTime.MaxValue.Ticks));

    public void SetAt(DateTime at) => _data!.at = at.Ticks;

    /// <summary>Lets the timer pass at the next midnight, as everything daily does.</summary>
    public void SetToTomorrow() => SetAt(DataBase.Current.Now.Date.AddDays(1));

    public bool IsUnset() => GetAt().Ticks == 0;

    public bool IsPassed() => DataBase.Current.IsTimeSynced && GetAt() < DataBase.Current.Now;

    public int GetRemainSeconds() => IsPassed() ? 0 : (int)(GetAt() - DataBase.Current.Now).TotalSeconds;
}
