namespace Game.Data.Lobby;

/// <summary>The idle dungeon: since when it has been running, and the rewards that wait in it.</summary>
public sealed class IdleDungeonData
{
    public int level;
    public long startAt;   // ticks
    public long checkAt;   // ticks; rewards were drawn for all intervals before
    public List<IdleDungeonItemData> items = [];

    public static IdleDungeonData Default() => new();
}

public sealed class IdleDungeonItemData
{
    public int id;
    public int amount;
    public int split;   // into how many pieces the amount flies when it is collected
}
