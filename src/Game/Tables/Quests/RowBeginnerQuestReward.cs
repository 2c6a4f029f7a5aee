namespace Game.Tables.Quests;

/// <summary>What a number of finished quests of a beginners' plan earns.</summary>
public readonly record struct RowBeginnerQuestReward(
    int Group,
    int Condition,
    int Reward) : ITableRow // drop group
{
    public bool IsValid() => Group > 0;
}
