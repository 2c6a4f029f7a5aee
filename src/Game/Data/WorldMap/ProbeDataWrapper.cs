namespace Game.Data.WorldMap;

/// <summary>Sends heroes away on an expedition and knows when they are back.</summary>
public sealed class ProbeDataWrapper(ProbeData? data)
{
    private readonly ProbeData? _data = data;

    public bool IsValid() => _data != null;

    public int GetId() => _data?.Id ?? 0;

    public List<int> GetHeroIds() => _data?.HeroIds ?? [];

    public bool HasHero(int heroId) => GetHeroIds().Contains(heroId);

    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.schedule);

    public bool IsStarted() => _data is { started: true };

    public bool IsInProgress() => IsStarted() && !GetSchedule().IsPassed();

    public bool IsCompleted() => IsStarted() && GetSchedule().IsPassed();

    /// <summary>Sends up to three heroes away; 0 stands for none. Returns false when there is none to send, or the expedition is already on its way.</summary>
    public bool Start(int heroA, int heroB, int heroC)
    {
        List<int> heroes = [.. ((int[])[heroA, heroB, heroC]).Where(hero => hero >= 1)];
        if (_data == null || IsInProgress() || heroes.Count == 0)
            return false;
        var row = DataBase.Current.Tables.FindProbe(_data.Id);
        GetSchedule().SetAt(DataBase.Current.Now.AddSeconds(row.GetDurationSeconds(heroes.Count)));
        (_data.HeroIds, _data.started) = (heroes, true);
        return true;
    }

    /// <summary>If the expedition has returned, makes its heroes available again and returns true.</summary>
    public bool TryFinish()
    {
        if (!IsCompleted())
            return false;
        Reset();
        return true;
    }

    public void Reset()
    {
        _data!.HeroIds.Clear();
        _data.schedule = ScheduleInfoData.Default(ScheduleDataId.Probe);
        _data.started = false;
    }
}
