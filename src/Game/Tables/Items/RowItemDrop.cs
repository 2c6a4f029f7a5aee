namespace Game.Tables.Items;

/// <summary>Whether a row always drops, or only if it is drawn.</summary>
public enum DropType
{
    Must = 0,
    Chance = 1,
}

/// <summary>A part of a drop group. Must rows always drop; of the Chance rows with one <c>ChanceId</c> at most one drops.</summary>
public readonly record struct RowItemDrop(
    int Id, // id of a drop group
    int ChanceId,
    DropType DropType,
    int Chance,
    int ItemId, // 0 on a Chance row: nothing drops
    int AmountMin, int AmountMax, // the smallest and the largest possible amount
    int Split, // the number of pieces into which the amount is split when it drops
    int RewardSplit) : IItemChanceRow
{
    public bool IsValid() => Id > 0;
}

/// <summary>The rows of a drop id: those that always drop, and groups of which at most one row drops.</summary>
public sealed class DropGroup(IGrouping<int, RowItemDrop> rows)
{
    public int Id { get; } = rows.Key;

    public IReadOnlyList<RowItemDrop> MustRows { get; } = [.. rows.Where(row => row.DropType == DropType.Must)];

    public IReadOnlyList<DropChanceGroup> ChanceGroups { get; } =
        [.. rows.Where(row => row.DropType == DropType.Chance).GroupBy(row => row.ChanceId).Select(group => new DropChanceGroup(group))];
}

public sealed class DropChanceGroup(IGrouping<int, RowItemDrop> rows) : ChanceGroup<RowItemDrop>(rows)
{
    public int ChanceId { get; } = rows.Key;
}

public static class ItemDropQueries
{
    private static readonly RowKey<RowItemDrop, int> byId = new(row => row.Id);
    private static Dictionary<int, DropGroup> dropGroups = [];

    /// <summary>Collects the rows of each drop id. Called when the tables are loaded.</summary>
    public static void BuildDropGroups(ITableStore store) =>
        dropGroups = store.GetRows<RowItemDrop>().GroupBy(row => row.Id).ToDictionary(rows => rows.Key, rows => new DropGroup(rows));

    /// <summary>
    /// Draws the loot of a drop id. Each enumeration draws again, so keep a list to use a result twice. Excluded items are never drawn, but rows that always
    /// drop are not affected.
    /// </summary>
    public static IEnumerable<Drop> RollDrops(ITableStore store, int dropId, IReadOnlyCollection<int>? excludedItems = null)
    {
        if (!dropGroups.TryGetValue(dropId, out var group))
            return [];
        var won = group.ChanceGroups.Select(chances => chances.Pick(excludedItems))
            .Where(row => row is { ItemId: not 0, AmountMin: not 0, AmountMax: not 0 });
        return group.MustRows.Concat(won).SelectMany(row => ExpandDrop(row, Framework.GetInstance().GetRandom()));
    }

    /// <summary>Splits the row's amount into its parts, with the remainder last. Without a source of random numbers the amount is the largest possible.</summary>
    public static IEnumerable<Drop> ExpandDrop(RowItemDrop row, IRandom? random)
    {
        var amount = random?.Range(row.AmountMin, row.AmountMax) ?? row.AmountMax;
        var parts = Math.Max(1, Math.Min(row.Split, amount));
        var (part, rest) = Math.DivRem(amount, parts);
        for (var i = 0; i < parts && part > 0; i++)
            yield return Drop(part);
        if (rest > 0)
            yield return Drop(rest);

        Drop Drop(int count) => new(row.ItemId, count, row.RewardSplit, !SeenItems.Has(row.ItemId));
    }

    /// <summary>The id of an item that a drop id can bring, as an example; 0 if it brings nothing.</summary>
    public static int FindExample(ITableStore store, int dropId) =>
        store.FindRows(byId, dropId).OrderByDescending(row => row.DropType == DropType.Chance).FirstOrDefault(row => row.ItemId > 0).ItemId;

    /// <summary>Fills a wheel: the row of the item that was won, then other rows of the drop id in random order.</summary>
    public static IEnumerable<RowItemDrop> GetRouletteRows(ITableStore store, int dropId, int itemId, int count)
    {
        var chances = store.FindRows(byId, dropId).Where(row => row.DropType == DropType.Chance);
        yield return chances.FirstOrDefault(row => row.ItemId == itemId);
        var random = Framework.GetInstance().GetRandom();
        var others = chances.OrderBy(_ => random.RandomKey()).Where(row => row.ItemId != itemId);
        foreach (var row in others.Take(Math.Max(1, count - 1)))
            yield return row;
    }
}
