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
    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;
}
