namespace Game.Data.Store;

/// <summary>Saves a part of what the player earns, to be bought in one go while the deadline runs.</summary>
public readonly struct StoreBankDataWrapper(StoreBankData data)
{
    private readonly StoreBankData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public int GetLevel() => _data.level = Math.Max(_data.level, 1);

    public int GetAmount() => _data.amount;

    /// <summary>The deadline starts when the bank is full. More still fits in.</summary>
    public void AddAmount(int amount)
    {
        _data.amount = MathUtil.Add(_data.amount, amount);
        var row = Tables.FindStoreBank(GetLevel());
        if (row.IsValid() && _data.amount >= row.Max && GetSchedule().IsUnset())
            _data.schedule = new ScheduleInfoData { id = ScheduleDataId.Bank, at = DataBase.Current.Now.AddMinutes(row.LimitMinute).Ticks };
    }

    /// <summary>Called when the bank was bought: the next one is larger, if there is one.</summary>
    public void Advance()
    {
        if (Tables.FindStoreBank(GetLevel() + 1).IsValid())
            _data.level++;
        Reset();
    }

    public void Reset() => (_data.schedule, _data.amount) = (null, 0);

    public ScheduleInfoDataWrapper GetSchedule() => new(_data.schedule);
}
