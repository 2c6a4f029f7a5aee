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
