namespace Game.Tables.Store;

/// <summary>A package, and the conditions under which it is offered.</summary>
public readonly record struct RowStorePackageItem(
    int Id,
    string Pid,
    bool Lock,
    string Name, // key of a text
    PackageRewardType RewardType, // if it is not Fixed, the player also chooses something
    int SelectableItemAmount,
    int Drop, // id of the drop group with the contents
    int ValuePercent, // the number on the badge that praises the offer; 0 hides the badge
    int LimitMinute, // how long the package is offered; 0: without end
    int LimitCount,
    int ConditionTopDungeon,
    int ConditionPackage) : ITableRow // the package is offered only while this other one is not
{
    /// <summary>Stands in place of a dungeon that has to be cleared, and is never met: such an offer starts only when the game finds an occasion for it.</summary>
    public const int OnOccasion = 9999;

    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;

    /// <summary>Whether the player has to clear a dungeon before the package is offered.</summary>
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
