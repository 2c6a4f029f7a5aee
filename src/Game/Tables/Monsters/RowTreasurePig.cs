namespace Game.Tables.Monsters;

/// <summary>The treasure pig of a dungeon, by floor. It drops things when it is hit, and now and then while it runs.</summary>
public readonly record struct RowTreasurePig(
    int Id, // id of the dungeon
    int Floor, // stage within the dungeon, from 1
    string Path, // key of a template
    MonsterType Type,
    int Health,
    int Protection, int Evade, int MoveSpeed,
    int PerDamage, int DropPerDamage, // how much damage causes one roll of the drop group
    int Tick, int DropTick, // how many milliseconds pass between two rolls of the drop group
    int Drop,
    int ChanceMonster, int ChanceTrap, int ChanceChest, // the chance that the pig appears, in per mille, by type of room
    int SecMinMonster, int SecMaxMonster, int SecMinTrap, int SecMaxTrap, int SecMinChest, int SecMaxChest,
    int PortalSec) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class TreasurePigQueries
{
    private static readonly RowKey<RowTreasurePig, int> byDungeon = new(row => row.Id);
    private static readonly RowKey<RowTreasurePig, (int, int)> byFloor = new(row => (row.Id, row.Floor));

    /// <summary>The pig of a floor. Floors without a row use the first row of the dungeon.</summary>
    public static RowTreasurePig FindTreasurePig(this ITableStore store, int dungeonId, int floor)
    {
        var ofFloor = store.FindRow(byFloor, (dungeonId, floor));
        return ofFloor.IsValid() ? ofFloor : store.FindRow(byDungeon, dungeonId);
    }
}
