namespace Game.Tables.Store;

/// <summary>An item that is sold for premium currency. Rows that the shop does not show only tell what one piece costs elsewhere.</summary>
public readonly record struct RowStoreCashItem(
    int Id,
    int ItemId, int Amount,
    int Cost, // the price before the discount
    int Sale,
    int RewardSplit,
    bool ShowStore) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class StoreCashItemQueries
{
    private static readonly RowKey<RowStoreCashItem, int> byId = new(row => row.Id);
    private static readonly RowKey<RowStoreCashItem, int> byItem = new(row => row.ItemId);

    public static RowStoreCashItem FindStoreCashItem(this ITableStore store, int id) => store.FindRow(byId, id);

    /// <summary>The first row that sells the item.</summary>
    public static RowStoreCashItem FindStoreCashItemByItem(this ITableStore store, int itemId) => store.FindRow(byItem, itemId);
}
