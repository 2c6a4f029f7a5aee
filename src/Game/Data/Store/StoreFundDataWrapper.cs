namespace Game.Data.Store;

/// <summary>Hands out the growth funds.</summary>
public readonly struct StoreFundDataWrapper(StoreFundData data)
{
    private readonly StoreFundData _data = data;

    /// <summary>Makes the fund when it is not there.</summary>
    public StoreFundItemDataWrapper GetFundItem(FundCategory category)
    {
        var item = _data.list.Find(known => known.category == category);
        if (item == null)
            _data.list.Add(item = StoreFundItemData.Default(category));
        return new StoreFundItemDataWrapper(item);
    }
}
