namespace Game.Tables;

/// <summary>
/// Draws a row by its weight. The roll starts at 0, so the first row has one outcome more than its weight says, and it
/// always comes when all weights are 0.
/// </summary>
internal static class WeightedDraw
{
    /// <summary>Walks the rows twice. Without any the result is the empty row.</summary>
    public static TRow Pick<TRow>(IEnumerable<TRow> rows)
        where TRow : struct, IChanceRow => Pick(rows, rows.Sum(row => row.Chance));

    public static TRow Pick<TRow>(IEnumerable<TRow> rows, int totalChance)
        where TRow : struct, IChanceRow
    {
        var roll = Framework.GetInstance().GetRandom().Range(0, totalChance);
        var sum = 0;
        foreach (var row in rows)
        {
            sum += row.Chance;
            if (sum >= roll)
                return row;
        }
        return default;
    }
}
