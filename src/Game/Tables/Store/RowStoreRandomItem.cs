namespace Game.Tables.Store;

/// <summary>Something that can fill a slot of the shop whose offers are random.</summary>
public readonly record struct RowStoreRandomItem(
    int Id,
    bool Free, // whether the item is only offered in the slot that costs nothing
    int ItemId,
    int Chance,
    int AdsChance, // chance in per mille that the item costs an advertisement instead of its price
    int Amount,
    int CostItemId, int Cost, // the price before the discount
    int Sale,
    int RewardSplit) : IItemChanceRow
{
    public bool IsValid() => Id > 0;
}

public static class StoreRandomItemQueries
{
    private static readonly RowKey<RowStoreRandomItem, int> byId = new(row => row.Id);
    private static readonly RowKey<RowStoreRandomItem, bool> byFree = new(row => row.Free);

    public static RowStoreRandomItem FindStoreRandomItem(this ITableStore store, int id) => store.FindRow(byId, id);

    /// <summary>Picks a random offer, for the slot that costs nothing or for one of the others, but none of an item that is offered already.</summary>
    public static RowStoreRandomItem PickRandomItem(ITableStore store, bool free, IReadOnlyCollection<int> offered) =>
        WeightedDraw.Pick(store.FindRows(byFree, free).Where(row => !offered.Contains(row.ItemId)));
}
