namespace Game.Tables.Monsters;

/// <summary>The treasure pig of a dungeon, by floor. It drops things while it is hit and while it runs.</summary>
public readonly record struct RowTreasurePig(
    int Id, // dungeon
    int Floor, // stage within the dungeon, from 1
    string Path, // template key
    MonsterType Type,
    int Health,
    int Protection, int Evade, int MoveSpeed,
    int PerDamage, int DropPerDamage, // one roll of the group for each so much damage
    int Tick, int DropTick, // one roll of the group every so many milliseconds
    int Drop,
    int ChanceMonster, int ChanceTrap, int ChanceChest, // per mille to show up, by type of room
    int SecMinMonster, int SecMaxMonster, int SecMinTrap, int SecMaxTrap, int SecMinChest, int SecMaxChest,
    int PortalSec) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class TreasurePigQueries
{
    private static readonly RowKey<RowTreasurePig, int> ByDungeon = new(row => row.Id);
    private static readonly RowKey<RowTreasurePig, (int, int)> ByFloor = new(row => (row.Id, row.Floor));

    /// <summary>A floor without a row of its own takes the first one of its dungeon.</summary>
    public static RowTreasurePig FindTreasurePig(this ITableStore store, int dungeonId, int floor)
    {
        var ofFloor = store.FindRow(ByFloor, (dungeonId, floor));
        return ofFloor.IsValid() ? ofFloor : store.FindRow(ByDungeon, dungeonId);
    }
}
