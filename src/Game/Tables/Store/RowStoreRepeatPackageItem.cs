namespace Game.Tables.Store;

/// <summary>How often a package can be bought again.</summary>
public enum RepeatPackageType
{
    Ads = 0,
    Daily = 1,
    Weekly = 2,
    Monthly = 3,
}

/// <summary>
/// A package that can be bought again each day, week or month. It brings three items. The player may choose some of them.
/// </summary>
public readonly record struct RowStoreRepeatPackageItem(
    int Id,
    string Pid,
    RepeatPackageType PackageType,
    string Name, // key of a text
    int LimitCount,
    PackageRewardType RewardType1, int RewardItemId1, int RewardItemAmount1,
    PackageRewardType RewardType2, int RewardItemId2, int RewardItemAmount2,
    PackageRewardType RewardType3, int RewardItemId3, int RewardItemAmount3) : ITableRow
{
    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;

    /// <param name="slot">from 1 to 3</param>
    public PackageContent GetContent(int slot) => slot switch
    {
        1 => new(RewardType1, RewardItemId1, RewardItemAmount1),
        2 => new(RewardType2, RewardItemId2, RewardItemAmount2),
        3 => new(RewardType3, RewardItemId3, RewardItemAmount3),
        _ => default,
    };
}

/// <summary>One thing in a package: an item, or the kind of thing that the player can choose.</summary>
public readonly record struct PackageContent(PackageRewardType Type, int ItemId, int Amount);

public static class StoreRepeatPackageItemQueries
{
    private static readonly RowKey<RowStoreRepeatPackageItem, string> byPid = new(row => row.Pid);
    private static readonly RowKey<RowStoreRepeatPackageItem, RepeatPackageType> byType = new(row => row.PackageType);

    public static RowStoreRepeatPackageItem FindStoreRepeatPackageItemByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);

    public static IEnumerable<RowStoreRepeatPackageItem> GetRepeatPackagesOfType(ITableStore store, RepeatPackageType type) =>
        store.FindRows(byType, type);
}
