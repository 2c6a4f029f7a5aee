namespace Game.Tables.Quests;

/// <summary>A quest on the daily list.</summary>
public readonly record struct RowDailyQuest(
    int Id,
    int QuestId) : ITableRow
{
    public bool IsValid() => Id > 0;
}
