namespace Game.Tables.Items;

/// <summary>Something that the player can buy before a run, which then begins with it.</summary>
public readonly record struct RowStartItem(
    int Id,
    int ItemId,
    int Chance,
    int Amount,
    int CostItemId, int Cost) : IItemChanceRow
{
    public bool IsValid() => Id > 0;
}

public static class StartItemQueries
{
    private static readonly RowKey<RowStartItem, int> byId = new(row => row.Id);

    public static int TotalChance { get; private set; }

    /// <summary>Adds up the chances of all things for the start of a run. Called when the tables are loaded.</summary>
    public static void BuildStartItemTotal(ITableStore store) => TotalChance = store.GetRows<RowStartItem>().Sum(row => row.Chance);

    public static RowStartItem FindStartItem(this ITableStore store, int id) => store.FindRow(byId, id);

    /// <summary>Draws some offers. The same offer can come several times.</summary>
    public static IEnumerable<RowStartItem> PickStartItems(ITableStore store, int count)
    {
        var rows = store.GetRows<RowStartItem>().ToList();
        for (var i = 0; i < count && rows.Count > 0; i++)
        {
            if (WeightedDraw.Pick(rows, TotalChance) is var row && row.IsValid())
                yield return row;
        }
    }
}
