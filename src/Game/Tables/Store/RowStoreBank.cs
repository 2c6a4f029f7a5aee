namespace Game.Tables.Store;

/// <summary>A level of the bank: premium currency that is saved up and bought when it is full.</summary>
public readonly record struct RowStoreBank(
    int Level,
    string Pid,
    int Max,
    int LimitMinute, // a full bank that is not bought is emptied after this time
    int ValuePercent) : ITableRow // number on the badge; 0 hides the badge
{
    public bool IsValid() => Level > 0;
}

public static class StoreBankQueries
{
    private static readonly RowKey<RowStoreBank, int> byLevel = new(row => row.Level);
    private static readonly RowKey<RowStoreBank, string> byPid = new(row => row.Pid);

    public static RowStoreBank FindStoreBank(this ITableStore store, int level) => store.FindRow(byLevel, level);

    public static RowStoreBank FindStoreBankByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);
}
