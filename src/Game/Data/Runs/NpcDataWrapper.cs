namespace Game.Data.Runs;

/// <summary>Whether the wheel at which the hero wins or improves a weapon can still be turned in a room.</summary>
public readonly struct NpcDataWrapper(NpcData data)
{
    private const int Available = 0;
    private const int Used = 1;

    private readonly NpcData _data = data;

    public bool IsAvailable() => _data.state == Available;

    public void MarkUsed() => _data.state = Used;
}
