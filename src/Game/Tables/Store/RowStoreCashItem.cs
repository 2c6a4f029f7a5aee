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
}

public static class StoreCashItemQueries
{
    private static readonly RowKey<RowStoreCashItem, int> ById = new(row => row.Id);

    public static RowStoreCashItem FindStoreCashItem(ITableStore store, int id) => store.FindRow(ById, id);
}
