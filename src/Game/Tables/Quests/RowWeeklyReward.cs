namespace Game.Tables.Quests;

/// <summary>What a number of weekly points earns.</summary>
public readonly record struct RowWeeklyReward(
    int Condition,
    int Reward) : ITableRow // drop group
{
    public bool IsValid() => Condition > 0;
}
