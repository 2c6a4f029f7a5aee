namespace Game.Tables.Store;

/// <summary>Something that a slot of the random store can hold.</summary>
public readonly record struct RowStoreRandomItem(
    int Id,
    bool Free, // for the free slot only
    int ItemId,
    int Chance,
    int AdsChance, // per mille to be had for an advertisement
    int Amount,
    int CostItemId, int Cost, // before the discount
    int Sale,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class StoreRandomItemQueries
{
    private static readonly RowKey<RowStoreRandomItem, int> ById = new(row => row.Id);

    public static RowStoreRandomItem FindStoreRandomItem(ITableStore store, int id) => store.FindRow(ById, id);
}
