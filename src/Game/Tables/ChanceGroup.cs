namespace Game.Tables;

/// <summary>Rows that compete for one place, in table order, with the sum of their weights.</summary>
public abstract class ChanceGroup<TRow>(IEnumerable<TRow> rows)
    where TRow : struct, IItemChanceRow
{
    private readonly List<TRow> left = [];   // kept, because whatever falls draws from here

    public IReadOnlyList<TRow> Rows { get; } = [.. rows];

    public int TotalChance { get; } = rows.Sum(row => row.Chance);

    /// <summary>Draws among the rows whose item is not excluded; the empty row when none is left.</summary>
    internal TRow Pick(IReadOnlyCollection<int>? excludedItems = null)
    {
        if (excludedItems is not { Count: > 0 })
            return WeightedDraw.Pick(Rows, TotalChance);
        left.Clear();
        left.EnsureCapacity(Rows.Count);
        var totalChance = 0;
        for (var i = 0; i < Rows.Count; i++)
        {
            if (excludedItems.Contains(Rows[i].ItemId))
                continue;
            left.Add(Rows[i]);
            totalChance += Rows[i].Chance;
        }
        return WeightedDraw.Pick(left, totalChance);
    }
}
