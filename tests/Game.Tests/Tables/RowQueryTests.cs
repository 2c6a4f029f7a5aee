/*
 * Checks searches that fall back on another row, join several rows or treat bounds in a special
 * way, each with a handful of rows. The tests share one store. Those with several cases clear it
 * first, because NUnit by default keeps one instance of the class for all cases and the rows would
 * pile up. The others use row types that no other test here appends.
 */
namespace Game.Tests.Tables;

/// <summary>Tests queries that do more than find a row by its key.</summary>
public class RowQueryTests
{
    private readonly TableStore store = new();

    /// <summary>
    /// From 22 to 6 the hours run over midnight, so 23 and 0 both belong to the sleep. The start
    /// hour belongs to it, the end hour does not. Equal hours mean that the bot sleeps all day.
    /// </summary>
    [TestCase(22, 6, "22 23 0 5")]
    [TestCase(1, 7, "1 6")]
    [TestCase(4, 4, "3 4 5")]
    public void A_bot_sleeps_over_midnight_too(int start, int end, string asleep)
    {
        var bot = new RowBot { SleepStartHour = start, SleepEndHour = end };
        Assert.That(asleep.Split(' ').Select(int.Parse), Has.All.Matches<int>(bot.IsSleeping));
        // The end hour counts as asleep only in the case of equal hours.
        Assert.That(bot.IsSleeping(end), Is.EqualTo(start == end));
    }

    /// <summary>
    /// A rating of 200 lies in both bands and goes to the first. 301 lies in none and gives the
    /// empty row with Id 0.
    /// </summary>
    [TestCase(100, 1)]
    [TestCase(200, 1, Description = "both bounds belong to the band, the earlier one wins")]
    [TestCase(201, 2)]
    [TestCase(301, 0)]
    public void A_rating_finds_its_band(int rating, int id)
    {
        store.Clear();
        store.Append<RowRanking>([new() { Id = 1, ComabatMin = 100, ComabatMax = 200 }, new() { Id = 2, ComabatMin = 200, ComabatMax = 300 }]);
        Assert.That(store.FindRankingByCombat(rating).Id, Is.EqualTo(id));
    }

    [Test]
    public void The_collection_book_places_a_group_by_its_first_weapon()
    {
        // Group 2 also has a row of order 5, behind the 4 of group 1. Its lowest order, 1, must
        // decide, so it comes first.
        store.Append<RowCollectionItem>([new() { Group = 2, Order = 5 }, new() { Group = 1, Order = 4 }, new() { Group = 2, Order = 1 }]);
        Assert.That(CollectionItemQueries.GetCollectionGroups(store), Is.EqualTo(new[] { 2, 1 }));
    }

    /// <summary>
    /// The row with the highest star not above the given one counts: star 2 still has weapon 11.
    /// Star 0 is below the first row and finds nothing. The row of Id 2 fits star 2 exactly and
    /// must still not be taken.
    /// </summary>
    [TestCase(0, 0)]
    [TestCase(1, 11)]
    [TestCase(2, 11)]
    [TestCase(3, 13)]
    [TestCase(9, 13)]
    public void A_fever_lasts_until_the_next_star_that_has_one(int star, int weapon)
    {
        store.Clear();
        store.Append<RowFeverNew>(
            [new() { Id = 1, Star = 1, FeverWeaponId = 11 }, new() { Id = 1, Star = 3, FeverWeaponId = 13 }, new() { Id = 2, Star = 2, FeverWeaponId = 22 }]);
        Assert.That(store.FindFeverNewUpToStar(1, star).FeverWeaponId, Is.EqualTo(weapon));
    }

    [Test]
    public void Attendance_has_no_day_for_the_substitute()
    {
        // Day 9999 holds the substitute reward. It stands between the real days to show that it is
        // left out wherever it appears.
        store.Append<RowDailyAttendance>([new() { Day = 1, ItemId = 3 }, new() { Day = 9999, ItemId = 4 }, new() { Day = 2, ItemId = 5 }]);
        Assert.That(DailyAttendanceQueries.GetAttendanceDays(store).Select(row => row.Day), Is.EqualTo(new[] { 1, 2 }));
        Assert.That(DailyAttendanceQueries.GetSubstituteReward(store).ItemId, Is.EqualTo(4));
    }

    [Test]
    public void Offers_are_found_by_product()
    {
        // The product "a" comes twice but is listed once, and "None" stands for no product.
        store.Append<RowStoreBattlePass>([new() { Pid = "a", LimitDay = 30 }, new() { Pid = "None" }, new() { Pid = "b" }, new() { Pid = "a" }]);
        store.Append<RowStoreVIPItem>([new() { Id = 1, Pid = "v", ItemId = 1 }, new() { Id = 2, Pid = "v", ItemId = 2 }, new() { Id = 3 }]);
        Assert.That(StoreBattlePassQueries.GetBattlePassPids(store), Is.EqualTo(new[] { "a", "b" }));
        Assert.That(StoreBattlePassQueries.GetSeasonDays(store), Is.EqualTo(30));
        // Both rows of the product are joined into one list of drops. The third row has no product
        // and must not appear.
        Assert.That(StoreVIPItemQueries.GetVIPDrops(store, "v", 0), Is.EqualTo(new Drop[] { new(1, 0, 1, false), new(2, 0, 1, false) }));
        Assert.That(StoreVIPItemQueries.IsDayMissing(store, "v", 1));
        Assert.That(store.FindStoreVIPItemByPid("w").IsValid(), Is.False);
    }

    /// <summary>
    /// Place 8 has no rows, so it takes the one with Id 99999, which is for any place. That
    /// substitute holds only within its own type, so another type finds nothing.
    /// </summary>
    [TestCase(7, 1, "70", Description = "its own rows")]
    [TestCase(8, 1, "99", Description = "none of its own")]
    [TestCase(7, 2, "", Description = "none of the type at all")]
    public void A_place_without_timed_quests_takes_those_for_any(int place, int type, string quests)
    {
        store.Clear();
        store.Append<RowDynamicQuest>(
            [new() { Id = 1, Type = DynamicQuestType.Dungeon, Value = 7, QuestId = 70 }, new() { Id = 99999, Type = DynamicQuestType.Dungeon, QuestId = 99 }]);
        var found = DynamicQuestQueries.GetCandidateQuests(store, (DynamicQuestType)type, place).Select(row => row.QuestId);
        Assert.That(string.Join(' ', found), Is.EqualTo(quests));
    }
}
