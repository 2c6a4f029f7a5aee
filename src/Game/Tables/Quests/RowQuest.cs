namespace Game.Tables.Quests;

/// <summary>A quest: a record of the player that has to grow by a given amount.</summary>
public readonly record struct RowQuest(
    int Id,
    RecordType QuestType,
    int Condition,
    int Reward, // id of a drop group
    string TextKey) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class QuestQueries
{
    private static readonly RowKey<RowQuest, int> byId = new(row => row.Id);

    public static RowQuest FindQuest(this ITableStore store, int questId) => store.FindRow(byId, questId);
}
