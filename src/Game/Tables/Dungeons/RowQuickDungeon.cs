namespace Game.Tables.Dungeons;

/// <summary>What a dungeon gives when it is cleared without being played.</summary>
public readonly record struct RowQuickDungeon(
    int DungeonId,
    int DropId1, int DropId2, int DropId3, int DropId4, int DropId5, int DropId6,
    int Condition) : ITableRow // the dungeon that must be cleared first
{
    public bool IsValid() => DungeonId > 0;

    public IEnumerable<int> GetDropIds() => new[] { DropId1, DropId2, DropId3, DropId4, DropId5, DropId6 }.Where(dropId => dropId > 0);
}

public static class QuickDungeonQueries
{
    private static readonly RowKey<RowQuickDungeon, int> byDungeon = new(row => row.DungeonId);

    public static RowQuickDungeon FindQuickDungeon(this ITableStore store, int dungeonId) => store.FindRow(byDungeon, dungeonId);
}
