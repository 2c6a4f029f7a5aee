namespace Game.Data.Runs;

/// <summary>Reads and changes the run in progress; empty while there is none.</summary>
public readonly struct DungeonDataWrapper(DungeonData? data)
{
    private readonly DungeonData? _data = data;
}
