namespace Game.Tables;

/// <summary>
/// Picks a random row by its weight. The roll starts at 0, so the first row is slightly more likely than its weight says. If all weights are 0, the first row
/// is picked.
/// </summary>
internal static class WeightedDraw
{
    /// <summary>Returns the empty row if there are no rows.</summary>
    public static TRow Pick<TRow>(IEnumerable<TRow> rows)
        where TRow : struct, IChanceRow
    {
        var all = rows.ToList();
        return Pick(all, all.Sum(row => row.Chance));
    }

    public static TRow Pick<TRow>(IReadOnlyList<TRow> rows, int totalChance)
        where TRow : struct, IChanceRow
    {
        var roll = Framework.GetInstance().GetRandom().Range(0, totalChance);
        var sum = 0;
        for (var i = 0; i < rows.Count; i++)
        {
            sum += rows[i].Chance;
            if (sum >= roll)
                return rows[i];
        }
        return default;
    }
}
