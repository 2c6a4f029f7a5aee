namespace Game.Tables.Quests;

/// <summary>The reward for a number of finished quests in a beginners' plan.</summary>
public readonly record struct RowBeginnerQuestReward(
    int Group,
    int Condition,
    int Reward) : ITableRow // id of a drop group
{
    public bool IsValid() => Group > 0;
}

public static class BeginnerQuestRewardQueries
{
    private static readonly RowKey<RowBeginnerQuestReward, int> byGroup = new(row => row.Group);

    public static RowBeginnerQuestReward FindBeginnerQuestReward(this ITableStore store, int group, int condition) =>
        store.FindRows(byGroup, group).FirstOrDefault(row => row.Condition == condition);

    /// <summary>The reward that needs the most finished quests. The empty row if the plan has no rows.</summary>
    public static RowBeginnerQuestReward GetLastReward(ITableStore store, int group) =>
        store.FindRows(byGroup, group).OrderByDescending(row => row.Condition).FirstOrDefault();
}
