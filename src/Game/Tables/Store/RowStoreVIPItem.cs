namespace Game.Tables.Store;

/// <summary>What must be reached before a VIP product is offered.</summary>
public enum VipCondition
{
    None = 0,
    VIP = 1,
    SubDungeon = 2,
    Dungeon = 3,
}

/// <summary>A day of a VIP product. The benefits are those of its first row.</summary>
public readonly record struct RowStoreVIPItem(
    int Id,
    string Pid,
    int Day, // 0 comes with the purchase
    string Name, // text key
    int ItemId, int Amount,
    int ValuePercent, // badge; 0 hides it
    int MaxActionPoint,
    int ActionPointRegenSec, // taken off the time for a point
    int CombatRate,
    int Discount, // per mille
    int HeroExp,
    bool Dungeon2X,
    bool AdFree,
    int AdFreeMinite,
    bool QuickDungeon,
    bool ProbeSlot,
    bool QuickSubDungeon,
    int MaxSubDungeonKey,
    int IdleDungeonBonusDropId,
    VipCondition Unlock, int Condition) : ITableRow
{
    public bool IsValid() => Id > 0;
}
