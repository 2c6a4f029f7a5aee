namespace Game.Data.Store;

/// <summary>Hands out the growth funds.</summary>
public readonly struct StoreFundDataWrapper(StoreFundData data)
{
    private readonly StoreFundData _data = data;

    /// <summary>Makes the record when the fund has none.</summary>
    public StoreFundItemDataWrapper GetFundItem(FundCategory category)
    {
        var item = _data.list.Find(known => known.category == category);
        if (item == null)
            _data.list.Add(item = StoreFundItemData.Default(category));
        return new StoreFundItemDataWrapper(item);
    }
}
