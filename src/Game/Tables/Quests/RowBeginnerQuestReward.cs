namespace Game.Tables.Quests;

/// <summary>What a number of finished quests of a beginners' plan earns.</summary>
public readonly record struct RowBeginnerQuestReward(
    int Group,
    int Condition,
    int Reward) : ITableRow // drop group
{
    public bool IsValid() => Group > 0;
}

public static class BeginnerQuestRewardQueries
{
    private static readonly RowKey<RowBeginnerQuestReward, int> ByGroup = new(row => row.Group);

    public static RowBeginnerQuestReward FindBeginnerQuestReward(this ITableStore store, int group, int condition) =>
        store.FindRows(ByGroup, group).FirstOrDefault(row => row.Condition == condition);

    /// <summary>The reward of the plan with the highest condition. A plan without rows asks for nothing.</summary>
    public static RowBeginnerQuestReward GetLastReward(ITableStore store, int group) =>
        store.FindRows(ByGroup, group).OrderByDescending(row => row.Condition).FirstOrDefault();
}
