/*
 * Ties a weekly entry to a QuestId; a default row has Id 0 and so is invalid.
 */
namespace Game.Tables.Quests;

public readonly record struct RowWeeklyQuest(
    int Id,
    int QuestId) : ITableRow
{
    public bool IsValid() => Id > 0;
}
