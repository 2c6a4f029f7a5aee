namespace Game.Data.Progress;

/// <summary>Reads and changes the quests. Their progress is the growth of the player's counters.</summary>
public readonly struct QuestDataWrapper(QuestData data, RecordData record)
{
    private readonly QuestData _data = data;
    private readonly RecordData _record = record;
}
