namespace Game.Tables.Store;

/// <summary>An extra reward for players who have bought a number of repeatable packages.</summary>
public readonly record struct RowStorePackageReward(
    int Condition,
    int Reward) : ITableRow // id of a drop group
{
    public bool IsValid() => Condition > 0;
}

public static class StorePackageRewardQueries
{
    private static readonly RowKey<RowStorePackageReward, int> byCondition = new(row => row.Condition);

    public static RowStorePackageReward FindStorePackageReward(this ITableStore store, int condition) => store.FindRow(byCondition, condition);

    /// <summary>The reward that needs the most purchases. Returns the empty row if there are no rows.</summary>
    public static RowStorePackageReward GetLastReward(ITableStore store) =>
        store.GetRows<RowStorePackageReward>().OrderByDescending(row => row.Condition).FirstOrDefault();
}
