namespace Game.Tables.Dungeons;

/// <summary>What the idle dungeon earns at one of its levels.</summary>
public readonly record struct RowIdleDungeon(
    int Level,
    int DropId, // rolled once for each interval
    int Minute, // length of an interval
    int MaxMinute, // after this time the dungeon earns nothing more
    int AdTickCount) : ITableRow
{
    public bool IsValid() => Level > 0;
}

public static class IdleDungeonQueries
{
    private static readonly RowKey<RowIdleDungeon, int> byLevel = new(row => row.Level);

    public static RowIdleDungeon FindIdleDungeon(this ITableStore store, int level) => store.FindRow(byLevel, level);
}
