namespace Game.Tables.Store;

/// <summary>The kind of product, as the purchase service distinguishes them.</summary>
public enum StoreProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

/// <summary>A product that costs real money. Every <c>Pid</c> in the other tables of the store has a row here.</summary>
public readonly record struct RowStoreProduct(
    string Pid,
    StoreProductType ProductType,
    string Price, // the price shown until the purchase service has told the local one
    int KRW,
    bool Legarcy) : ITableRow // offered only to players who have it already
{
    public bool IsValid() => !string.IsNullOrEmpty(Pid);
}

public static class StoreProductQueries
{
    private static readonly RowKey<RowStoreProduct, string> byPid = new(row => row.Pid);

    public static RowStoreProduct FindStoreProductByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);
}
