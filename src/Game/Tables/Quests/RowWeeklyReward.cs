namespace Game.Tables.Quests;

/// <summary>The reward for a number of weekly points.</summary>
public readonly record struct RowWeeklyReward(
    int Condition,
    int Reward) : ITableRow // id of a drop group
{
    public bool IsValid() => Condition > 0;
}

public static class WeeklyRewardQueries
{
    private static readonly RowKey<RowWeeklyReward, int> byCondition = new(row => row.Condition);

    public static RowWeeklyReward FindWeeklyReward(this ITableStore store, int condition) => store.FindRow(byCondition, condition);

    /// <summary>The reward that needs the most weekly points. Fails if there are no rows.</summary>
    public static RowWeeklyReward GetLastWeeklyReward(ITableStore store) =>
        store.GetRows<RowWeeklyReward>().OrderByDescending(row => row.Condition).First();
}
