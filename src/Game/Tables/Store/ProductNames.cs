namespace Game.Tables.Store;

/// <summary>What a product is called stands in the table of its kind.</summary>
public static class ProductNames
{
    /// <summary>A text key; empty when it has no name.</summary>
    public static string FindKey(ITableStore tables, string pid)
    {
        if (StoreFundQueries.FindCategory(tables, pid) is { } fund)
            return $"Fund_{fund}";
        if (StoreBankQueries.FindStoreBankByPid(tables, pid).IsValid())
            return "Unlock_Bank";
        if (tables.GetRows<RowStoreBattlePass>().Any(row => row.Pid == pid))
            return "Unlock_BattlePass";
        return new[]
        {
            StoreIAPItemQueries.FindStoreIAPItemByPid(tables, pid).Name,
            StoreVIPItemQueries.FindStoreVIPItemByPid(tables, pid).Name,
            StoreAdFreeQueries.FindStoreAdFreeByPid(tables, pid).Name,
            StorePackageItemQueries.FindStorePackageItemByPid(tables, pid).Name,
            StoreRepeatPackageItemQueries.FindStoreRepeatPackageItemByPid(tables, pid).Name,
        }.FirstOrDefault(name => !string.IsNullOrEmpty(name)) ?? "";
    }
}
