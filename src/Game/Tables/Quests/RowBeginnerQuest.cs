namespace Game.Tables.Quests;

/// <summary>A quest of a day in a plan for beginners. The plans follow one another.</summary>
public readonly record struct RowBeginnerQuest(
    int Group,
    int Day,
    int QuestId) : ITableRow
{
    public bool IsValid() => Group > 0;
}
