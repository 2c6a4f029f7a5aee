namespace Game.Tables.Items;

/// <summary>An offer of the shop at the start of a run. No table file holds any.</summary>
public readonly record struct RowStartItem(
    int Id,
    int ItemId,
    int Chance,
    int Amount,
    int CostItemId, int Cost) : ITableRow
{
    public bool IsValid() => Id > 0;
}
