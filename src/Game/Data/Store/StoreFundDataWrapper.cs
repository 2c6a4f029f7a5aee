namespace Game.Data.Store;

public readonly struct StoreFundDataWrapper(StoreFundData data)
{
    private readonly StoreFundData _data = data;

    /// <summary>The claimed rewards of one growth fund. Their record is made when there is none yet.</summary>
    public StoreFundItemDataWrapper GetFundItem(FundCategory category) =>
        new(_data.list.FindOrAdd(known => known.category == category, () => StoreFundItemData.Default(category)));
}
