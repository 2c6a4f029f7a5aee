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
