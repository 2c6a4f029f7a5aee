namespace Game.Data.Lobby;

/// <summary>Counts the intervals that pass while the player is away, and what they earn.</summary>
public readonly struct IdleDungeonDataWrapper
{
    private const int FirstLevel = 1;

    private readonly IdleDungeonData? _data;

    /// <summary>Starts the idle dungeon now if it was never used.</summary>
    public IdleDungeonDataWrapper(IdleDungeonData? data)
    {
        _data = data;
        if (data is not { level: 0 })
            return;
        data.level = Tables.FindIdleDungeon(FirstLevel).Level;
        data.startAt = Now.Ticks;
    }

    private static ITableStore Tables => DataBase.Current.Tables;

    private static DateTime Now => DataBase.Current.Now;

    private RowIdleDungeon Row => Tables.FindIdleDungeon(GetLevel());

    private TimeSpan Interval => TimeSpan.FromMinutes(Row.Minute);

    public int GetLevel() => _data?.level ?? 0;

    public int GetMaxIntervals() => Row.Minute == 0 ? 0 : Row.MaxMinute / Row.Minute;

    public int GetElapsedIntervals() => CountIntervals(Now.Ticks);

    public bool HasReward() => GetElapsedIntervals() > 0;

    public bool IsFull() => _data != null && GetElapsedIntervals() >= GetMaxIntervals();

    public DateTime GetStartTime() => new(_data?.startAt ?? 0);

    public DateTime GetFullTime() => GetStartTime().AddMinutes(Row.MaxMinute);

    /// <summary>The end of the current interval; the latest possible date when the idle dungeon is full.</summary>
    public DateTime GetNextTime()
    {
        if (_data == null)
            return DateTime.MinValue;
        return IsFull() ? DateTime.MaxValue : GetStartTime() + (Interval * (GetElapsedIntervals() + 1));
    }

    /// <summary>Draws the rewards of the intervals that have passed since the last call, and returns all that wait.</summary>
    public List<IdleDungeonItemDataWrapper> GetAccruedItems()
    {
        if (_data == null)
            return [];
        var (elapsed, rolled) = (GetElapsedIntervals(), CountIntervals(_data.checkAt));
        if (elapsed > rolled)
        {
            var dropIds = GetDropIds();
            for (; rolled < elapsed; rolled++)
            {
                foreach (var dropId in dropIds)
                    AddDrops(ItemDropQueries.RollDrops(Tables, dropId));
            }
            _data.checkAt = (GetStartTime() + (Interval * elapsed)).Ticks;
        }
        return [.. _data.items.Select(item => new IdleDungeonItemDataWrapper(item))];
    }

    /// <summary>Starts counting anew after the player has collected. Intervals beyond the limit are lost.</summary>
    public void Reward()
    {
        var elapsed = GetElapsedIntervals();
        if (_data == null || elapsed < 1)
            return;
        var earliest = Now.Ticks - (Row.MaxMinute * TimeSpan.TicksPerMinute);
        _data.startAt = Math.Max(_data.startAt, earliest) + (Interval * elapsed).Ticks;
        _data.checkAt = _data.startAt;
        _data.items.Clear();
    }

    /// <summary>Draws the extra reward for watching an advertisement, with equal items added up.</summary>
    public List<Drop> RollAdReward()
    {
        var bonus = new IdleDungeonDataWrapper(new IdleDungeonData { level = GetLevel() });
        var dropIds = GetDropIds();
        for (var i = 0; i < Row.AdTickCount; i++)
        {
            foreach (var dropId in dropIds)
                bonus.AddDrops(ItemDropQueries.RollDrops(Tables, dropId));
        }
        return [.. bonus._data!.items.Select(item => new Drop(item.id, item.amount, item.split, isNew: false))];
    }

    public void AddDrops(IEnumerable<Drop> drops)
    {
        foreach (var drop in drops)
        {
            var item = _data!.items.Find(item => item.id == drop.Id);
            if (item == null)
                _data.items.Add(new IdleDungeonItemData { id = drop.Id, amount = drop.Amount, split = drop.RewardSplit });
            else
                (item.amount, item.split) = (item.amount + drop.Amount, Math.Min(item.split, drop.RewardSplit));
        }
    }

    private int CountIntervals(long until)
    {
        if (_data == null || until <= _data.startAt || Interval == TimeSpan.Zero)
            return 0;
        return (int)Math.Min((until - _data.startAt) / Interval.Ticks, GetMaxIntervals());
    }

    private List<int> GetDropIds() => [Row.DropId, .. DataBase.Current.GetStore().GetStoreVIP().GetIdleDungeonBonusDropIds()];
}

public readonly struct IdleDungeonItemDataWrapper(IdleDungeonItemData data)
{
    private readonly IdleDungeonItemData _data = data;

    public int GetId() => _data.id;

    public int GetAmount() => _data.amount;

    /// <summary>How many icons fly to the player's total when the amount is collected.</summary>
    public int GetSplit() => _data.split;
}
