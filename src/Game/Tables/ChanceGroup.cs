namespace Game.Tables;

/// <summary>Rows of which one is drawn by lot, in table order, with the sum of their weights.</summary>
public abstract class ChanceGroup<TRow>(IEnumerable<TRow> rows)
    where TRow : struct, IItemChanceRow
{
    public IReadOnlyList<TRow> Rows { get; } = [.. rows];

    public int TotalChance { get; } = rows.Sum(row => row.Chance);

    /// <summary>Draws among the rows whose item is not excluded; the empty row when none is left.</summary>
    internal TRow Pick(IReadOnlyCollection<int>? excludedItems = null) => excludedItems is { Count: > 0 }
        ? WeightedDraw.Pick(Rows.Where(row => !excludedItems.Contains(row.ItemId)))
        : WeightedDraw.Pick(Rows, TotalChance);
}
