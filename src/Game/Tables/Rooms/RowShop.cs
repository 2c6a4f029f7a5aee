namespace Game.Tables.Rooms;

/// <summary>Something that a shop in a dungeon can offer. One row is picked at random from those with the same id; the chance is its weight.</summary>
public readonly record struct RowShop(
    int Id,
    string Name,
    int Chance,
    int ItemId,
    int Amount,
    int BuyPrice) : IItemChanceRow // gold, before discounts
{
    public bool IsValid() => Id > 0;
}

public sealed class ShopGroup(IGrouping<int, RowShop> rows) : ChanceGroup<RowShop>(rows)
{
    public int Id { get; } = rows.Key;
}

public static class ShopQueries
{
    private static readonly RowKey<RowShop, (int, int)> byItem = new(row => (row.Id, row.ItemId));
    private static Dictionary<int, ShopGroup> groups = [];

    public static RowShop FindShop(this ITableStore store, int shopId, int itemId) => store.FindRow(byItem, (shopId, itemId));

    /// <summary>Collects the rows of each shop. Called when the tables are loaded.</summary>
    public static void BuildShopGroups(ITableStore store) =>
        groups = store.GetRows<RowShop>().GroupBy(row => row.Id).ToDictionary(rows => rows.Key, rows => new ShopGroup(rows));

    /// <summary>Picks a random offer of the shop. Returns the empty row if everything is excluded.</summary>
    public static RowShop PickShopItem(ITableStore store, int shopId, IReadOnlyCollection<int>? excludedItems = null) =>
        groups.TryGetValue(shopId, out var group) ? group.Pick(excludedItems) : default;
}
