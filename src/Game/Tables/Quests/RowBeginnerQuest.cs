namespace Game.Tables.Quests;

/// <summary>A quest for one day of a beginners' plan. The plans follow one another.</summary>
public readonly record struct RowBeginnerQuest(
    int Group,
    int Day,
    int QuestId) : ITableRow
{
    public bool IsValid() => Group > 0;
}

public static class BeginnerQuestQueries
{
    private static readonly RowKey<RowBeginnerQuest, int> byGroup = new(row => row.Group);

    public static IEnumerable<RowBeginnerQuest> GetQuestsOfGroup(ITableStore store, int group) => store.FindRows(byGroup, group);

    public static IEnumerable<RowBeginnerQuest> GetQuestsOfDay(ITableStore store, int group, int day) =>
        store.FindRows(byGroup, group).Where(row => row.Day == day);

    /// <summary>The last day of a plan. Fails if the plan has no rows.</summary>
    public static int GetLastDay(ITableStore store, int group) => store.FindRows(byGroup, group).Max(row => row.Day);

    public static int GetLastGroup(ITableStore store) => store.GetRows<RowBeginnerQuest>().Max(row => row.Group);
}
