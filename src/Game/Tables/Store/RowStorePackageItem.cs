namespace Game.Tables.Store;

/// <summary>A package, and when it is on offer.</summary>
public readonly record struct RowStorePackageItem(
    int Id,
    string Pid,
    bool Lock,
    string Name, // text key
    PackageRewardType RewardType, // other than Fixed: the player also chooses something
    int SelectableItemAmount,
    int Drop, // drop group
    int ValuePercent, // badge; 0 hides it
    int LimitMinute, // 0: stays on offer
    int LimitCount,
    int ConditionTopDungeon,
    int ConditionPackage) : ITableRow // on offer only while that package is not
{
    /// <summary>A dungeon that nobody reaches: the offer begins when something in the game calls for it.</summary>
    public const int OnOccasion = 9999;

    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;

    /// <summary>Whether the offer waits for a dungeon.</summary>
    public bool HasTopDungeonCondition() =>
        Framework.GetInstance().GetTableStore().FindDungeon(ConditionTopDungeon).IsValid();
}

public static class StorePackageItemQueries
{
    private static readonly RowKey<RowStorePackageItem, int> ById = new(row => row.Id);
    private static readonly RowKey<RowStorePackageItem, string> ByPid = new(row => row.Pid);

    public static RowStorePackageItem FindStorePackageItem(this ITableStore store, int id) => store.FindRow(ById, id);

    public static RowStorePackageItem FindStorePackageItemByPid(this ITableStore store, string pid) => store.FindRow(ByPid, pid);
}
