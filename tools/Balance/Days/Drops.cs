using Balance.Tables;

namespace Balance.Days;

/// <summary>Draws the items for a drop id, with the same rules as the game.</summary>
internal static class Drops
{
    private static readonly ILookup<int, RowItemDrop> rows =
        DropTables.Common().Concat(DropTables.Dungeon()).Concat(DropTables.SideRuns()).Concat(DropTables.Lobby()).Concat(DropTables.Summons()).ToLookup(row => row.Id);

    public static IEnumerable<(int Item, int Amount)> Draw(int id, Random luck)
    {
        foreach (var row in rows[id].Where(row => row.DropType == DropType.Must))
            yield return (row.ItemId, row.AmountMin);
        foreach (var draw in rows[id].Where(row => row.DropType != DropType.Must).GroupBy(row => row.ChanceId))
        {
            var row = Pick([.. draw], row => row.Chance, luck);
            if (row.ItemId > 0)
                yield return (row.ItemId, row.AmountMin);
        }
    }

    public static T Pick<T>(IReadOnlyList<T> all, Func<T, int> weight, Random luck)
    {
        var roll = luck.Next(all.Sum(weight));
        return all.First(one => (roll -= weight(one)) < 0);
    }
}
