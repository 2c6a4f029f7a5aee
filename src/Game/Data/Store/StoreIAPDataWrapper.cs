namespace Game.Data.Store;

/// <summary>Reads how often each product was bought.</summary>
public readonly struct StoreIAPDataWrapper(StoreIAPData? data)
{
    private readonly StoreIAPData? _data = data;

    public StoreIAPItemDataWrapper FindItem(string pid) => new(_data?.items.Find(item => item.pid == pid));

    public IEnumerable<StoreIAPItemDataWrapper> GetItems() => (_data?.items ?? []).Select(item => new StoreIAPItemDataWrapper(item));

    public bool HasNoPurchase() => _data?.items.TrueForAll(item => item.buyCount == 0) ?? true;
}
