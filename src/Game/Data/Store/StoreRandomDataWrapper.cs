namespace Game.Data.Store;

/// <summary>Reads and draws today's offers of the random store.</summary>
public readonly struct StoreRandomDataWrapper(StoreRandomData? data)
{
    private readonly StoreRandomData? _data = data;

    public int GetRefreshCount() => _data?.refreshCount ?? 0;

    public StoreRandomItemDataWrapper GetItem(int index) => new(_data?.items[index]);

    /// <summary>The time of the next reset.</summary>
    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.schedule);
}

public readonly struct StoreRandomItemDataWrapper(StoreRandomItemData? data)
{
    private readonly StoreRandomItemData? _data = data;

    public int GetId() => _data?.id ?? 0;

    public bool IsAbleAds() => _data?.ableAds ?? false;

    public bool IsSoldOut() => _data?.soldOut ?? false;

    public void SetSoldOut() => _data!.soldOut = true;
}
