namespace Game.Tables.Items;

/// <summary>A weapon in the collection book.</summary>
public readonly record struct RowCollectionItem(
    int Id, // item
    int Group,
    int Combat,
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}
