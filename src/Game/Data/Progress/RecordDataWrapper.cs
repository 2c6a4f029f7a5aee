namespace Game.Data.Progress;

/// <summary>Reads and changes the player's counters.</summary>
public readonly struct RecordDataWrapper(RecordData data)
{
    private readonly RecordData _data = data;
}
