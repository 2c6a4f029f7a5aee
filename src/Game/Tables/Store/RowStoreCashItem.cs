namespace Game.Tables.Store;

/// <summary>An item for premium currency. Rows off the shelf only tell the price of a unit.</summary>
public readonly record struct RowStoreCashItem(
    int Id,
    int ItemId, int Amount,
    int Cost, // before the discount
    int Sale,
    int RewardSplit,
    bool ShowStore) : ITableRow
{
    public bool IsValid() => Id > 0;

    public int GetDiscountedCost() => VipPrice.Discount(Cost);
}

public static class StoreCashItemQueries
{
    private static readonly RowKey<RowStoreCashItem, int> ById = new(row => row.Id);
    private static readonly RowKey<RowStoreCashItem, int> ByItem = new(row => row.ItemId);

    public static RowStoreCashItem FindStoreCashItem(ITableStore store, int id) => store.FindRow(ById, id);

    /// <summary>What one piece of the item costs in premium currency, by the first row that sells it; 0 when none does.</summary>
    public static decimal GetUnitCashPrice(ITableStore store, int itemId)
    {
        var row = store.FindRow(ByItem, itemId);
        return row.IsValid() && row.Amount > 0 ? (decimal)row.GetDiscountedCost() / row.Amount : 0;
    }
}
