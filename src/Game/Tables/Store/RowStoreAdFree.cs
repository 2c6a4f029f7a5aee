namespace Game.Tables.Store;

/// <summary>The product that ends advertisements for good.</summary>
public readonly record struct RowStoreAdFree(
    string Pid,
    string Name, // key of a text
    int ItemId, int Amount) : ITableRow
{
    public bool IsValid() => !string.IsNullOrEmpty(Pid);
}

public static class StoreAdFreeQueries
{
    private static readonly RowKey<RowStoreAdFree, string> byPid = new(row => row.Pid);

    public static RowStoreAdFree FindStoreAdFreeByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);
}
