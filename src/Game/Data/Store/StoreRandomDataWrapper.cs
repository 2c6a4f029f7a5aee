namespace Game.Data.Store;

public readonly struct StoreRandomDataWrapper(StoreRandomData? data)
{
    private const int OfferCount = 6;

    private readonly StoreRandomData? _data = data;

    public int GetRefreshCount() => _data?.refreshCount ?? 0;

    /// <summary>The offer at that place; empty when there is none.</summary>
    public StoreRandomItemDataWrapper GetItem(int index) => new(_data?.items.Find(item => item.index == index));

    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.schedule);

    /// <summary>Draws new offers, each for another item. The first is free of charge.</summary>
    /// <param name="useRefreshCount">the player has asked for it, which uses up one of today's refreshes</param>
    public void Refresh(bool useRefreshCount)
    {
        if (useRefreshCount)
        {
            if (GetRefreshCount() < 1)
                return;
            _data!.refreshCount--;
        }
        _data!.items.Clear();
        var offered = new HashSet<int>();
        for (var i = 0; i < OfferCount; i++)
        {
            var row = StoreRandomItemQueries.PickRandomItem(DataBase.Current.Tables, free: i == 0, offered);
            if (row.IsValid() && offered.Add(row.ItemId))
                _data.items.Add(new StoreRandomItemData { index = i, id = row.Id, ableAds = Framework.GetInstance().GetRandom().Chance(NumberFormat.PerMilleToFloat(row.AdsChance)) });
        }
    }
}

public readonly struct StoreRandomItemDataWrapper(StoreRandomItemData? data)
{
    private readonly StoreRandomItemData? _data = data;

    public int GetId() => _data?.id ?? 0;

    public bool IsAbleAds() => _data?.ableAds ?? false;

    public bool IsSoldOut() => _data?.soldOut ?? true;   // an offer that does not exist counts as sold out

    public void SetSoldOut() => _data!.soldOut = true;
}
