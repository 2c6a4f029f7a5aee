namespace Game.Tables.Store;

/// <summary>What buying a number of repeat packages earns.</summary>
public readonly record struct RowStorePackageReward(
    int Condition,
    int Reward) : ITableRow // drop group
{
    public bool IsValid() => Condition > 0;
}

public static class StorePackageRewardQueries
{
    private static readonly RowKey<RowStorePackageReward, int> ByCondition = new(row => row.Condition);

    public static RowStorePackageReward FindStorePackageReward(this ITableStore store, int condition) => store.FindRow(ByCondition, condition);

    /// <summary>The reward with the highest condition, the empty row without any.</summary>
    public static RowStorePackageReward GetLastReward(ITableStore store) =>
        store.GetRows<RowStorePackageReward>().OrderByDescending(row => row.Condition).FirstOrDefault();
}
