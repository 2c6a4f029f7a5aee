namespace Game.Tables.Dungeons;

/// <summary>What the idle dungeon earns at one of its levels.</summary>
public readonly record struct RowIdleDungeon(
    int Level,
    int DropId, // the loot that is rolled once for each interval
    int Minute, // the length of an interval, in minutes
    int MaxMinute, // after so many minutes the dungeon earns nothing more
    int AdTickCount) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class IdleDungeonQueries
{
    private static readonly RowKey<RowIdleDungeon, int> byLevel = new(row => row.Level);

    public static RowIdleDungeon FindIdleDungeon(this ITableStore store, int level) => store.FindRow(byLevel, level);
}
