namespace Game.Tables.Items;

/// <summary>A weapon in the collection book.</summary>
public readonly record struct RowCollectionItem(
    int Id, // id of the item
    int Group,
    int Combat,
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class CollectionItemQueries
{
    private static readonly RowKey<RowCollectionItem, int> byId = new(row => row.Id);

    /// <summary>The groups of the collection book, in the order of the smallest <c>Order</c> in each.</summary>
    public static IEnumerable<int> GetCollectionGroups(ITableStore store) =>
        store.GetRows<RowCollectionItem>().GroupBy(row => row.Group).OrderBy(group => group.Min(row => row.Order)).Select(group => group.Key);

    public static RowCollectionItem FindCollectionItem(this ITableStore store, int itemId) => store.FindRow(byId, itemId);
}
