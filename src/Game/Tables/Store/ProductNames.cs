namespace Game.Tables.Store;

/// <summary>Finds the name of a product. Each kind of product has a table of its own.</summary>
public static class ProductNames
{
    /// <summary>The text key of the name; empty if the product has none.</summary>
    public static string FindKey(ITableStore tables, string pid)
    {
        if (StoreFundQueries.FindCategory(tables, pid) is { } fund)
            return $"Fund_{fund}";
        if (tables.FindStoreBankByPid(pid).IsValid())
            return "Unlock_Bank";
        if (tables.GetRows<RowStoreBattlePass>().Any(row => row.Pid == pid))
            return "Unlock_BattlePass";
        return new[]
        {
            tables.FindStoreIAPItemByPid(pid).Name,
            tables.FindStoreVIPItemByPid(pid).Name,
            tables.FindStoreAdFreeByPid(pid).Name,
            tables.FindStorePackageItemByPid(pid).Name,
            tables.FindStoreRepeatPackageItemByPid(pid).Name,
        }.FirstOrDefault(name => !string.IsNullOrEmpty(name)) ?? "";
    }
}
