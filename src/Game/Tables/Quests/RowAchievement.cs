namespace Game.Tables.Quests;

/// <summary>A step of an achievement.</summary>
public readonly record struct RowAchievement(
    int Id,
    int Step,
    int QuestId,
    int Next, // 0 on the last step
    int Order) : ITableRow
{
    public bool IsValid() => Id > 0;
}
