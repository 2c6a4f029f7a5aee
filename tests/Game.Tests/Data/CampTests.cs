/*
 * Checks the timed and progress-driven parts of the camp and the world map on a new player's save.
 * A test puts records, items or heroes into a known state, moves the game's clock with LetPass,
 * then asks for a refresh or reads the object again. Expected durations and amounts come largely
 * from the tables and from Save.Now, so they follow the data. Steps inside a test build on each
 * other, so their order matters. Several checks compare a whole tuple, whose members run from left
 * to right, so a call in it can change what the members after it read.
 */
namespace Game.Tests.Data;

/// <summary>Tests what grows or opens in the camp as time passes.</summary>
public sealed class CampTests : NewPlayerTests
{
    private static readonly TimeSpan day = TimeSpan.FromDays(1);

    [Test]
    public void The_fortune_wheel_opens_after_some_runs_and_turns_once_a_day()
    {
        // With no runs recorded the refresh must leave the waiting time unset; the same call sets
        // it once four dungeon entries are on record.
        Lobby.RefreshFortune();
        Assert.That(Save.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait).IsUnset());
        Save.GetRecord().SetRecord(RecordType.EnterDungeon, 4);
        Lobby.RefreshFortune();
        // The wait ends at six in the morning of the next calendar day, not 24 hours later. From
        // 15:00 that is 15 hours, from 01:00 it is 29.
        Assert.That(Save.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait).GetAt(), Is.EqualTo(Save.Now.Date.AddDays(1).AddHours(6)));

        var wheel = Lobby.GetFortune();
        Assert.That(wheel.Run());
        wheel.SetBuff(3);
        // The second turn on the same day is refused, and the experience read after it is still
        // the 1 from the first turn.
        Assert.That((wheel.Run(), Lobby.GetFortune().GetBuffId(), wheel.GetExp()), Is.EqualTo((false, 3, 1)));
        LetPass(day);
        // A day later the turn succeeds, buff 3 is gone and the experience is 2. The buff is read
        // after the turn, so this does not tell which of the two, the day or the turn, removed it.
        Assert.That((wheel.Run(), wheel.HasBuff(), wheel.GetExp()), Is.EqualTo((true, false, 2)));
    }

    /// <summary>
    /// The arguments are the intervals that pass, the whole ones that earn, and the share of an
    /// interval left after the reward. With 2.5 intervals, 2 earn and the half already begun leaves
    /// 0.5. With 99, earning stops at 24 and a full interval lies ahead.
    /// </summary>
    [TestCase(0.9, 0, 0.1, Description = "the first is not over yet")]
    [TestCase(2.5, 2, 0.5, Description = "what has begun counts on")]
    [TestCase(99, 24, 1, Description = "no more fit")]
    public void The_idle_dungeon_earns_by_whole_intervals(double intervals, int earned, double untilNext)
    {
        var interval = TimeSpan.FromMinutes(Save.Tables.FindIdleDungeon(1).Minute);
        var idle = Lobby.GetIdleDungeon();
        LetPass(interval * intervals);
        Assert.That((idle.GetElapsedIntervals(), idle.HasReward(), idle.IsFull()), Is.EqualTo((earned, earned > 0, earned == 24)));
        // ToList keeps this result, so the second call to GetAccruedItems is compared with fixed
        // values and a new roll would show.
        var items = idle.GetAccruedItems().Select(item => (item.GetId(), item.GetAmount())).ToList();
        Assert.That(items, earned > 0 ? Is.Not.Empty : Is.Empty);
        Assert.That(idle.GetAccruedItems().Select(item => (item.GetId(), item.GetAmount())), Is.EqualTo(items), "each interval is rolled once");

        idle.Reward();
        Assert.That(Lobby.GetIdleDungeon().GetAccruedItems(), Is.Empty);
        // Dividing one TimeSpan by another gives a plain number, here the share of an interval
        // that remains.
        Assert.That((idle.GetNextTime() - Save.Now) / interval, Is.EqualTo(untilNext).Within(0.01));
        Assert.That(idle.RollAdReward().Single(drop => drop.Id == ItemIds.Scrap).Amount, Is.EqualTo(960), "as much as two hours bring");
    }

    [Test]
    public void A_pass_lets_the_idle_dungeon_bring_more()
    {
        const string Pass = "com.ambergate.kova.vips";
        // One item that the pass's bonus drop can bring serves as the marker: it must be missing
        // from the first haul and present in the second.
        var extra = ItemDropQueries.FindExample(Save.Tables, Save.Tables.FindRow<RowStoreVIPItem>(row => row.Pid == Pass).IdleDungeonBonusDropId);
        var interval = TimeSpan.FromMinutes(Save.Tables.FindIdleDungeon(1).Minute);
        Assert.That(Earn(), Does.Not.Contain(extra));
        Save.GetStore().GetStoreVIP().AddItem(Pass);
        Assert.That(Earn(), Does.Contain(extra));

        IEnumerable<int> Earn()
        {
            // 24 intervals fill the dungeon to its limit. Collecting the reward empties it, so
            // both hauls start from nothing and differ by the pass alone. The ids are listed
            // before that, because the query would otherwise run on the emptied dungeon.
            LetPass(interval * 24);
            var earned = Lobby.GetIdleDungeon().GetAccruedItems().Select(item => item.GetId()).ToList();
            Lobby.GetIdleDungeon().Reward();
            return earned;
        }
    }

    [Test]
    public void Keys_and_rewarded_advertisements_come_back_every_day()
    {
        var key = Save.Tables.GetRows<RowSubDungeonKey>().First();
        // This refresh uses up the current day. The next one, after a key and the advertisements
        // are taken away, must therefore give nothing back.
        Save.GetWorldMap().RefreshDaily();
        Inventory.RemoveItem(key.Id, 1);
        Save.GetRecord().SetRecord(RecordType.AdsDungeonChest, 0);
        Save.GetWorldMap().RefreshDaily();
        Assert.That(Inventory.GetAmount(key.Id), Is.EqualTo(key.MaxAmount - 1), "not on the same day");
        LetPass(day);
        // A refresh fills up to the daily amount and must not cut down to it, so a stock raised by
        // 50 has to survive.
        Inventory.AddItem(Save.Tables.GetRows<RowSubDungeonKey>().Last().Id, 50);
        Save.GetWorldMap().RefreshDaily();
        Assert.That((Inventory.GetAmount(key.Id), Save.GetRecord().GetRecord(RecordType.AdsDungeonChest, 0)), Is.EqualTo((key.MaxAmount, Configs.Current.adsDungeonChest)));
        Assert.That(Inventory.GetAmount(Save.Tables.GetRows<RowSubDungeonKey>().Last().Id), Is.GreaterThanOrEqualTo(50), "nothing is taken away");
    }

    /// <summary>
    /// The three numbers are hero slots, with 0 for an empty one, and the last is how many thirds
    /// of the table's time the probe takes. If the table said 60 minutes, one hero would need 60,
    /// two 40 and three 20. The second case leaves the middle slot empty, so the number of heroes
    /// counts and not their places.
    /// </summary>
    [TestCase(5, 0, 0, 3)]
    [TestCase(5, 0, 7, 2)]
    [TestCase(5, 6, 7, 1)]
    public void More_heroes_are_back_sooner_from_a_probe(int heroA, int heroB, int heroC, int thirds)
    {
        var probe = Save.GetWorldMap().GetProbe(1);
        Assert.That(probe.Start(0, 0, 0), Is.False);
        Assert.That(probe.Start(heroA, heroB, heroC));
        Assert.That((probe.IsInProgress(), probe.Start(1, 2, 3), Save.GetWorldMap().IsHeroOnProbe(5)), Is.EqualTo((true, false, true)));
        var time = TimeSpan.FromMinutes(Save.Tables.FindProbe(1).Minute) * thirds / 3;
        // The clock stops one minute before the end and then one minute after it. The early
        // TryFinish must fail without ending the probe.
        LetPass(time - TimeSpan.FromMinutes(1));
        Assert.That(probe.TryFinish(), Is.False);
        LetPass(TimeSpan.FromMinutes(2));
        // IsCompleted has to be read before TryFinish, which ends the probe and sets hero 5 free.
        Assert.That((probe.IsCompleted(), probe.TryFinish(), probe.IsStarted(), Save.GetWorldMap().IsHeroOnProbe(5)), Is.EqualTo((true, true, false, false)));
    }

    [Test]
    public void An_area_opens_the_next_one_when_its_last_dungeon_is_cleared()
    {
        var area = Save.GetWorldMap().GetArea();
        area.OnDungeonCleared(31);
        Assert.That(area.GetCurrentArea(), Is.Zero, "the second world is closed");
        area.OpenFirstArea();
        var first = area.GetCurrentArea();
        Assert.That(Save.Tables.FindDungeonArea(first).Condition, Is.Zero, "nothing comes before it");
        var dungeons = Save.Tables.FindRows<RowDungeon>(row => row.Area == first && row.WorldType == WorldType.World2).Select(row => row.Id).ToList();
        // All dungeons of the area but the last are cleared, and then 99 and 1 as well. None of
        // this may open the next area.
        foreach (var dungeon in dungeons.SkipLast(1).Append(99).Append(1))
            area.OnDungeonCleared(dungeon);
        Assert.That((area.GetCurrentArea(), area.HasPendingOpenArea(), area.IsDungeonCleared(dungeons[0])), Is.EqualTo((first, false, true)));

        area.OnDungeonCleared(dungeons[^1]);
        // The current area moves on at once, while the pending mark still names it.
        Assert.That(area.GetPendingOpenArea(), Is.EqualTo(area.GetCurrentArea()).And.GreaterThan(first));
        Assert.That((area.IsEarlierArea(first), area.IsAreaReached(first), area.IsDungeonCleared(dungeons[0])), Is.EqualTo((true, true, true)));
        Assert.That(area.IsAreaReached(area.GetCurrentArea() + 1), Is.False);
    }

    [Test]
    public void Stars_are_rewarded_in_order_and_the_first_open_dungeon_is_suggested()
    {
        var map = Save.GetWorldMap();
        // Three dungeons with two stars each and one more for the first make 7. Dungeon 1 has all
        // three, so 2 is the first with a star missing.
        Save.GetRecord().SetRecord(RecordType.CurrentDungeon, 4);
        Save.GetRecord().SetRecord(RecordType.TopDungeon, 3);
        foreach (var dungeon in (int[])[1, 2, 3])
        {
            map.GetDungeonStar(dungeon).SetStar1();
            map.GetDungeonStar(dungeon).SetStar3();
        }
        map.GetDungeonStar(1).SetStar2();
        Assert.That((map.GetTotalStars(), map.GetSuggestedDungeon()), Is.EqualTo((7, 2)));

        var star = map.GetDungeonStar(2);
        // Star 2 of this dungeon has not been earned yet, so after the first reward the next one
        // due is 3.
        star.Reward(1);
        Assert.That(star.GetRewardableStar(), Is.EqualTo(3));
        // The shortest time stays: 60 replaces 90, and 120 changes nothing.
        foreach (var seconds in (int[])[90, 60, 120])
            star.UpdateRecordSec(seconds);
        Assert.That(star.GetRecordSec(), Is.EqualTo(60));
        // Now no star is missing in dungeons 1 to 3, and the suggestion falls back to the top
        // dungeon 3, not to the current dungeon 4.
        star.SetStar2();
        map.GetDungeonStar(3).SetStar2();
        Assert.That(map.GetSuggestedDungeon(), Is.EqualTo(3), "the last one that he has passed");
    }
}
