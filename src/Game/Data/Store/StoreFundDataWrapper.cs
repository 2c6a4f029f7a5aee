namespace Game.Data.Store;

public readonly struct StoreFundDataWrapper(StoreFundData data)
{
    private readonly StoreFundData _data = data;

    /// <summary>The claimed rewards of one growth fund. Their record is made when there is none yet.</summary>
    public StoreFundItemDataWrapper GetFundItem(FundCategory category)
    {
        var item = _data.list.Find(known => known.category == category);
        if (item == null)
            _data.list.Add(item = StoreFundItemData.Default(category));
        return new StoreFundItemDataWrapper(item);
    }
}
