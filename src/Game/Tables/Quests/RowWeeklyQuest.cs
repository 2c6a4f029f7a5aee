namespace Game.Tables.Quests;

/// <summary>A quest on the weekly list.</summary>
public readonly record struct RowWeeklyQuest(
    int Id,
    int QuestId) : ITableRow
{
    public bool IsValid() => Id > 0;
}
