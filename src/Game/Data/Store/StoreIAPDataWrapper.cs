namespace Game.Data.Store;

public readonly struct StoreIAPDataWrapper(StoreIAPData? data)
{
    private readonly StoreIAPData? _data = data;

    public StoreIAPItemDataWrapper FindItem(string pid) => new(_data?.items.Find(item => item.pid == pid));

    /// <param name="isMeant">gets the id of each product that was bought</param>
    public bool HasBought(Predicate<string> isMeant)
    {
        foreach (var item in _data?.items ?? [])
        {
            if (item.buyCount > 0 && isMeant(item.pid))
                return true;
        }
        return false;
    }

    public bool HasNoPurchase() => _data?.items.TrueForAll(item => item.buyCount == 0) ?? true;
}
