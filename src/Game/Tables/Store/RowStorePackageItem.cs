namespace Game.Tables.Store;

/// <summary>A package, and the conditions under which it is offered.</summary>
public readonly record struct RowStorePackageItem(
    int Id,
    string Pid,
    bool Lock,
    string Name, // key of a text
    PackageRewardType RewardType, // other than Fixed: the player also chooses something
    int SelectableItemAmount,
    int Drop, // id of a drop group
    int ValuePercent, // number on the badge; 0 hides the badge
    int LimitMinute, // 0: stays on offer
    int LimitCount,
    int ConditionTopDungeon,
    int ConditionPackage) : ITableRow // the package is offered only while this other one is not
{
    /// <summary>As a dungeon condition that is never met: the game itself starts the offer, when there is an occasion.</summary>
    public const int OnOccasion = 9999;

    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;

    /// <summary>Whether a dungeon has to be cleared before the offer.</summary>
    public bool HasTopDungeonCondition() =>
        Framework.GetInstance().GetTableStore().FindDungeon(ConditionTopDungeon).IsValid();
}

public static class StorePackageItemQueries
{
    private static readonly RowKey<RowStorePackageItem, int> byId = new(row => row.Id);
    private static readonly RowKey<RowStorePackageItem, string> byPid = new(row => row.Pid);

    public static RowStorePackageItem FindStorePackageItem(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowStorePackageItem FindStorePackageItemByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);
}
