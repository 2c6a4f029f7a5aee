/*
 * Fills a store with a few rows, draws from it and compares the outcome with shares or lists
 * worked out by hand. The tests with weights hand a draw to CheckShares, which repeats it and
 * counts the ids; the others fix the amounts or use limits, so that they can compare exact
 * results. Wherever drops are rolled, the groups are built after the rows are appended and before
 * the first roll.
 */
namespace Game.Tests.Tables;

/// <summary>Draws from the tables many times and checks how often each row comes.</summary>
public sealed class DrawTests
{
    /// <summary>
    /// With 2000 draws the standard deviation of a share near 50 percent is about 1.1 points, which
    /// the tolerance of 3 in CheckShares allows for. Fewer draws would need a wider tolerance.
    /// </summary>
    private const int Draws = 2000;

    private readonly TableStore store = new();
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    /// <summary>
    /// The roll runs from 0 to the sum of the weights, both included. For "1 1" it is 0, 1 or 2,
    /// and 0 and 1 go to the first row: 67 percent. For "3 0 6" without the first, 0 to 6 remain,
    /// and only the 0 goes to the second row: 1 of 7, or 14 percent.
    /// </summary>
    [TestCase("1 1", "", "67 33", Description = "a roll of 0 goes to the first")]
    [TestCase("0 0 5", "", "17 0 83")]
    [TestCase("0 0", "", "100 0", Description = "without any weight the first comes")]
    [TestCase("3 0 6", "1", "0 14 86")]
    [TestCase("1 9", "2", "100 0")]
    [TestCase("1 9", "1 2", "0 0", Description = "nothing is left")]
    public void Weights_decide_and_what_is_excluded_never_comes(string weights, string excluded, string percent)
    {
        // The item ids count from 1 in the order of the weights, because CheckShares takes the id
        // as the position in the expected shares.
        store.Append(weights.Split(' ').Select((weight, i) =>
            new RowItemDrop { Id = 1, DropType = DropType.Chance, ChanceId = 7, Chance = int.Parse(weight), ItemId = i + 1, AmountMin = 1, AmountMax = 1 }).ToArray());
        ItemDropQueries.BuildDropGroups(store);
        // Without RemoveEmptyEntries, an empty text would give one empty part, on which int.Parse
        // throws.
        var without = excluded.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToList();
        // If nothing is left to draw, the id is 0, which counts for no row. More than one drop
        // would throw.
        CheckShares(() => ItemDropQueries.RollDrops(store, 1, without).SingleOrDefault().Id, percent);
    }

    /// <summary>
    /// Of 40 rolls from 1, the first 10 go to the first row and the other 30 to the third. With
    /// "5:7 5:0" the rolls 6 to 10 reach a row without quest and find none behind it, so half of
    /// the draws yield no row.
    /// </summary>
    [TestCase("10:1 0:1 30:1", "25 0 75", Description = "this draw rolls from 1")]
    [TestCase("5:0 5:7", "0 100", Description = "a row without quest leaves its chance to the next")]
    [TestCase("5:7 5:0", "50 0", Description = "nobody is behind it")]
    public void Timed_quests_are_drawn_by_a_rule_of_their_own(string rows, string percent)
    {
        store.Append(rows.Split(' ').Select(row => row.Split(':')).Select((row, i) =>
            new RowDynamicQuest { Id = i + 1, Type = DynamicQuestType.Stage, Value = 3, Chance = int.Parse(row[0]), QuestId = int.Parse(row[1]) }).ToArray());
        CheckShares(() => DynamicQuestQueries.PickDynamicQuest(store, DynamicQuestType.Stage, 3).Id, percent);
    }

    /// <summary>
    /// Split is the number of parts: 10 in 3 gives parts of 3, and the remaining 1 becomes a fourth
    /// drop. 2 in 4 would give parts of 0, so parts of 1 are made until the amount is used up.
    /// </summary>
    [TestCase(10, 3, "3 3 3 1")]
    [TestCase(10, 0, "10")]
    [TestCase(2, 4, "1 1")]
    [TestCase(0, 3, "")]
    public void A_drop_falls_in_equal_parts_and_a_rest(int amount, int split, string parts)
    {
        // Equal bounds take chance out of the amount.
        store.Append<RowItemDrop>([new() { Id = 1, ItemId = 5, AmountMin = amount, AmountMax = amount, Split = split }]);
        ItemDropQueries.BuildDropGroups(store);
        Assert.That(string.Join(' ', ItemDropQueries.RollDrops(store, 1).Select(drop => drop.Amount)), Is.EqualTo(parts));
    }

    [Test]
    public void A_wheel_holds_what_is_certain_and_turns_what_is_too_much_into_drops()
    {
        // Pass must come once because of its Min. Change has a huge chance but may come only once
        // because of its Max, so the other three of the five fields become drops.
        var row = new RowWeaponRoulette { Id = 99999, Grade = ItemGrade.C };
        store.Append([row with { Entity = WeaponRouletteEntity.Pass, Min = 1 }, row with { Entity = WeaponRouletteEntity.Change, Chance = 100000, Max = 1 }]);
        Assert.That(WeaponRouletteQueries.BuildRouletteSet(store, 4, ItemGrade.C, 5).Select(field => field.Entity), Is.EqualTo(new[]
        {
            WeaponRouletteEntity.Pass, WeaponRouletteEntity.Change, WeaponRouletteEntity.Drop, WeaponRouletteEntity.Drop, WeaponRouletteEntity.Drop,
        }));
    }

    [Test]
    public void A_summon_grants_some_of_its_pulls_and_once_shows_a_hero_among_the_others()
    {
        store.Append<RowSummon>([new() { Id = 1, Level = 7, Chance = 1, DropId = 1, Exp = 2 }]);
        store.Append<RowItemDrop>([new() { Id = 1, ItemId = 8, AmountMin = 1, AmountMax = 1 }]);
        ItemDropQueries.BuildDropGroups(store);
        var summons = Enumerable.Range(0, 50).Select(_ => SummonQueries.Summon(store, 1, 7, 10, 12, 3)).ToList();
        // All three counts must turn up, which 50 summons make practically certain.
        Assert.That(summons.Select(summon => summon.Drops.Count).Distinct().Order(), Is.EqualTo(new[] { 10, 11, 12 }));
        // Granted and shown drops make 12 together, and the experience is 12 times 2, even when
        // only 10 are granted.
        Assert.That(summons.Select(summon => (summon.Drops.Count + summon.DecoyDrops.Count, summon.Exp)), Is.All.EqualTo((12, 24)));
        // The table yields only item 8, so any other id was slipped in. Over all 50 summons that
        // happens exactly once.
        Assert.That(summons.SelectMany(summon => summon.DecoyDrops).Where(drop => drop.Id != 8), Is.EqualTo(new[] { new Drop(5, 3, 1, isNew: true) }));
    }

    private static void CheckShares(Func<int> draw, string percent)
    {
        // ToList fixes the draws. The shares below are computed anew each time they are read and
        // would otherwise differ between the two checks.
        var drawn = Enumerable.Range(0, Draws).Select(_ => draw()).ToList();
        var expected = percent.Split(' ').Select(int.Parse).ToArray();
        var shares = expected.Select((_, i) => 100.0 * drawn.Count(id => id == i + 1) / Draws);
        Assert.That(shares, Is.EqualTo(expected).Within(3));
        // The tolerance would let a row that must never come appear in up to 3 percent of the
        // draws, so 0 and 100 must be met exactly.
        Assert.That(shares.Zip(expected).Where(pair => pair.Second is 0 or 100), Has.All.Matches<(double Share, int Expected)>(pair => pair.Share == pair.Expected));
    }
}
