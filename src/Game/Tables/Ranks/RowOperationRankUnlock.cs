namespace Game.Tables.Ranks;

public readonly record struct RowOperationRankUnlock(
    int Level,
    OperationRankUnlock Category,
    int Value, // for WeaponLevel the new highest level, for Weapon the item that is shown
    string Text) : ITableRow // text key; "None" for no line
{
    public bool IsValid() => Level > 0;
}

public static class OperationRankUnlockQueries
{
    private static readonly RowKey<RowOperationRankUnlock, OperationRankUnlock> byContent = new(row => row.Category);
    private static readonly RowKey<RowOperationRankUnlock, int> byLevel = new(row => row.Level);

    public static RowOperationRankUnlock FindUnlock(this ITableStore store, OperationRankUnlock content) => store.FindRow(byContent, content);

    public static IEnumerable<RowOperationRankUnlock> GetUnlocksOfLevel(ITableStore store, int level) => store.FindRows(byLevel, level);
}
