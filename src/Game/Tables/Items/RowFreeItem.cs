namespace Game.Tables.Items;

/// <summary>A step in a chain of free items.</summary>
public readonly record struct RowFreeItem(
    int Id,
    int Step,
    int ItemId, int Amount,
    int Split,
    bool IsAd) : ITableRow // given after an advertisement
{
    public bool IsValid() => Id > 0;
}

public static class FreeItemQueries
{
    private static readonly RowKey<RowFreeItem, (int, int)> byStep = new(row => (row.Id, row.Step));

    public static RowFreeItem FindFreeItem(this ITableStore store, int id, int step) => store.FindRow(byStep, (id, step));
}
