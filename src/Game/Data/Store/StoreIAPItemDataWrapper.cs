namespace Game.Data.Store;

/// <summary>Reads and changes the purchases of one product; empty when it has no record.</summary>
public readonly struct StoreIAPItemDataWrapper(StoreIAPItemData? data)
{
    private readonly StoreIAPItemData? _data = data;

    public bool IsValid() => !string.IsNullOrEmpty(_data?.pid);

    public string GetPid() => _data?.pid ?? "";

    /// <summary>Purchases since the current day, week or month of the product began.</summary>
    public int GetPeriodBuyCount() => _data == null ? 0 : _data.buyCount - _data.checkBuyCount;

    /// <summary>Begins a new period and answers how many purchases there were in all.</summary>
    public int ResetPeriodBuyCount() => _data == null ? 0 : _data.checkBuyCount = _data.buyCount;

    public void AddBuyCount() => _data!.buyCount++;

    public bool IsNeverBought() => _data is null or { buyCount: 0 };

    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.scheduleInfo);
}
