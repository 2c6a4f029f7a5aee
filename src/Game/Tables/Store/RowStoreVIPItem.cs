namespace Game.Tables.Store;

/// <summary>What the player must have reached before a VIP product is offered.</summary>
public enum VipCondition
{
    None = 0,
    VIP = 1,
    SubDungeon = 2,
    Dungeon = 3,
}

/// <summary>What a VIP product gives on one day after the purchase. Its lasting benefits are in its first row.</summary>
public readonly record struct RowStoreVIPItem(
    int Id,
    string Pid,
    int Day, // days after the purchase; 0: given with the purchase
    string Name, // key of a text
    int ItemId, int Amount,
    int ValuePercent, // the number on the badge that praises the offer; 0 hides the badge
    int MaxActionPoint,
    int ActionPointRegenSec, // by how many seconds the wait for each energy point is shorter
    int CombatRate,
    int Discount, // discount on prices, in per mille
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

public static class StoreVIPItemQueries
{
    private static readonly RowKey<RowStoreVIPItem, string> byPid = new(row => row.Pid);

    /// <summary>The first row of the product, which holds its lasting benefits.</summary>
    public static RowStoreVIPItem FindStoreVIPItemByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);

    public static IEnumerable<RowStoreVIPItem> GetVIPItems(ITableStore store, string pid) => store.FindRows(byPid, pid);

    public static IEnumerable<string> GetVIPPids(ITableStore store) =>
        store.GetRows<RowStoreVIPItem>().Select(row => row.Pid).Distinct();

    /// <summary>Whether the product gives nothing on that day.</summary>
    public static bool IsDayMissing(ITableStore store, string pid, int day) =>
        !GetVIPItems(store, pid).Any(row => row.Day == day);

    public static IEnumerable<Drop> GetVIPDrops(ITableStore store, string pid, int day) =>
        GetVIPItems(store, pid).Where(row => row.Day == day).Select(row => new Drop(row.ItemId, row.Amount, RewardSplit: 1, isNew: false));
}
