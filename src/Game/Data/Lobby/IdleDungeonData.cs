namespace Game.Data.Lobby;

/// <summary>The idle dungeon: since when it has been running, and the rewards that wait in it.</summary>
public sealed class IdleDungeonData
{
    public int level;
    public long startAt;   // when the idle dungeon began to run, in ticks
    public long checkAt;   // the time in ticks up to which the rewards have been drawn
    public List<IdleDungeonItemData> items = [];

    public static IdleDungeonData Default() => new();
}

public sealed class IdleDungeonItemData
{
    public int id;
    public int amount;
    public int split;   // how many icons fly to the player's total when the amount is collected
}
