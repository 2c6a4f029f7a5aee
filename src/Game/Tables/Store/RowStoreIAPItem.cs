namespace Game.Tables.Store;

/// <summary>Premium currency for real money.</summary>
public readonly record struct RowStoreIAPItem(
    int Id,
    string Pid,
    string Name, // key of a text
    int ItemId, int Amount,
    int FirstBonusAmount, // extra amount for the first purchase
    int Sale, // the number on the badge that praises the offer; 0 hides the badge
    int RewardSplit) : ITableRow
{
    public bool IsValid() => !string.IsNullOrEmpty(Pid) && Id > 0;
}

public static class StoreIAPItemQueries
{
    private static readonly RowKey<RowStoreIAPItem, string> byPid = new(row => row.Pid);

    public static RowStoreIAPItem FindStoreIAPItemByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);
}
