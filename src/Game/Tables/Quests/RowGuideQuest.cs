namespace Game.Tables.Quests;

/// <summary>A quest of the guide that leads new players. The chain starts at 1.</summary>
public readonly record struct RowGuideQuest(
    int Id,
    int Next, // id of the next quest; 0 ends the chain
    int QuestId,
    string Video, string Texture, // asset keys of the film and the picture; "None" if the quest has none
    string TextKey) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class GuideQuestQueries
{
    private static readonly RowKey<RowGuideQuest, int> byId = new(row => row.Id);
    private static readonly RowKey<RowGuideQuest, int> byQuest = new(row => row.QuestId);

    public static RowGuideQuest FindGuideQuest(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowGuideQuest FindGuideQuestByQuestId(this ITableStore store, int questId) => store.FindRow(byQuest, questId);
}
