namespace Game.Tables.Store;

/// <summary>How a product counts with the purchase service.</summary>
public enum StoreProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

/// <summary>A product that costs real money. Every <c>Pid</c> of the other store tables has a row here.</summary>
public readonly record struct RowStoreProduct(
    string Pid,
    StoreProductType ProductType,
    string Price, // shown until the purchase service knows better
    int KRW,
    bool Legarcy) : ITableRow // offered only to those who have it
{
    public bool IsValid() => !string.IsNullOrEmpty(Pid);
}

public static class StoreProductQueries
{
    private static readonly RowKey<RowStoreProduct, string> ByPid = new(row => row.Pid);

    public static RowStoreProduct FindStoreProductByPid(this ITableStore store, string pid) => store.FindRow(ByPid, pid);
}
