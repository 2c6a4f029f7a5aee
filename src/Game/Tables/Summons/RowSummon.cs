namespace Game.Tables.Summons;

/// <summary>Something that a summon can bring at one of the summon's levels.</summary>
public readonly record struct RowSummon(
    int Id,
    int Level,
    int Chance,
    int DropId,
    int Exp,
    int SummonMin, int SummonMax, // how many draws are made (SummonMax), and how many of them the player gets at least (SummonMin)
    string Name) : IChanceRow // text key; "None" stays off the list of chances
{
    public bool IsValid() => Id > 0;
}

public static class SummonQueries
{
    private const int TeaserLevel = 7;
    private const int TeaserHero = 5;
    private const string TeaserShown = "ShowSummonHero";

    private static readonly RowKey<RowSummon, int> byId = new(row => row.Id);
    private static readonly RowKey<RowSummon, (int, int)> byLevel = new(row => (row.Id, row.Level));

    /// <summary>
    /// Makes <paramref name="max"/> random draws. The player gets at least <paramref name="min"/> of them; the others only show what the player has missed.
    /// </summary>
    public static SummonResult Summon(ITableStore store, int id, int level, int min, int max, int multiply)
    {
        var result = new SummonResult(multiply);
        var given = Framework.GetInstance().GetRandom().Range(min, max);
        for (var pull = 0; pull < max; pull++)
        {
            var row = PickSummon(store, id, level);
            result.Exp += row.Exp;
            (pull < given ? result.Drops : result.DecoyDrops).AddRange(ItemDropQueries.RollDrops(store, row.DropId));
        }
        if (id == SummonIds.Guns && level >= TeaserLevel && result.DecoyDrops.Count > 0)
            ShowTeaserOnce(result);
        return result;
    }

    public static RowSummon PickSummon(ITableStore store, int summonId, int level) =>
        WeightedDraw.Pick(store.FindRows(byLevel, (summonId, level)));

    /// <summary>Everything that a summon can bring at a level, in table order.</summary>
    public static IEnumerable<RowSummon> GetSummons(ITableStore store, int summonId, int level) => store.FindRows(byLevel, (summonId, level));

    public static int GetTotalChance(ITableStore store, int summonId, int level) =>
        store.FindRows(byLevel, (summonId, level)).Sum(row => row.Chance);

    /// <summary>The highest level of a summon; 0 if it has no rows.</summary>
    public static int GetMaxLevel(ITableStore store, int summonId) =>
        store.FindRows(byId, summonId).Select(row => row.Level).DefaultIfEmpty().Max();

    // Once on each installation, a hero is shown among the missed draws, so that the player learns that this summon can bring heroes too.
    private static void ShowTeaserOnce(SummonResult result)
    {
        var settings = Runtime.Current.Settings;
        if (settings.Has(TeaserShown))
            return;
        result.DecoyDrops.RemoveAt(0);
        result.DecoyDrops.Add(new Drop(TeaserHero, result.Multiply, RewardSplit: 1, isNew: true));
        settings.SetInt(TeaserShown, 1);
    }
}
