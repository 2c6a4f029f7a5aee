namespace Game.Data.Store;

/// <summary>Saves up a part of what the player earns, which he can buy in one go before the deadline.</summary>
public readonly struct StoreBankDataWrapper(StoreBankData data)
{
    private readonly StoreBankData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public int GetLevel() => _data.level = Math.Max(_data.level, 1);

    public int GetAmount() => _data.amount;

    /// <summary>Adds cash. The deadline starts when the bank is full, but more still fits in.</summary>
    public void AddAmount(int amount)
    {
        _data.amount = MathUtil.Add(_data.amount, amount);
        var row = Tables.FindStoreBank(GetLevel());
        if (row.IsValid() && _data.amount >= row.Max && GetSchedule().IsUnset())
            _data.schedule = new ScheduleInfoData { id = ScheduleDataId.Bank, at = DataBase.Current.Now.AddMinutes(row.LimitMinute).Ticks };
    }

    /// <summary>Moves on to the next, larger bank after this one was bought. The last one stays.</summary>
    public void Advance()
    {
        if (Tables.FindStoreBank(GetLevel() + 1).IsValid())
            _data.level++;
        Reset();
    }

    public void Reset() => (_data.schedule, _data.amount) = (null, 0);

    public ScheduleInfoDataWrapper GetSchedule() => new(_data.schedule);
}
