namespace Game.Tables.Quests;

/// <summary>The reward of a day on which the player came.</summary>
public readonly record struct RowDailyAttendance(
    int Day,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Day > 0;
}
