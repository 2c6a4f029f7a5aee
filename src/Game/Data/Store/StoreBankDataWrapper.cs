namespace Game.Data.Store;

/// <summary>The bank of the store: it saves up gems while the player earns some, and he can buy them all in one go before the deadline.</summary>
public readonly struct StoreBankDataWrapper(StoreBankData data)
{
    private readonly StoreBankData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public int GetLevel() => _data.level = Math.Max(_data.level, 1);

    public int GetAmount() => _data.amount;

    /// <summary>Adds gems to the bank. The deadline to buy them starts when the bank is full, but more still fit in.</summary>
    public void AddAmount(int amount)
    {
        _data.amount = MathUtil.Add(_data.amount, amount);
        var row = Tables.FindStoreBank(GetLevel());
        if (row.IsValid() && _data.amount >= row.Max && GetSchedule().IsUnset())
            _data.schedule = new ScheduleInfoData { id = ScheduleDataId.Bank, at = DataBase.Current.Now.AddMinutes(row.LimitMinute).Ticks };
    }

    /// <summary>Moves on to the next, larger bank after the player has bought the contents of this one. The last bank stays.</summary>
    public void Advance()
    {
        if (Tables.FindStoreBank(GetLevel() + 1).IsValid())
            _data.level++;
        Reset();
    }

    public void Reset() => (_data.schedule, _data.amount) = (null, 0);

    public ScheduleInfoDataWrapper GetSchedule() => new(_data.schedule);
}
