namespace Game.Tables.Quests;

/// <summary>A step of the guide. The chain starts at 1.</summary>
public readonly record struct RowGuideQuest(
    int Id,
    int Next, // 0 ends the chain
    int QuestId,
    string Video, string Texture, // asset keys; "None" for neither
    string TextKey) : ITableRow
{
    public bool IsValid() => Id > 0;
}
