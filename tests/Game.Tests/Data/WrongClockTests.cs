using Game.Play;
using Game.Tests.Start;

namespace Game.Tests.Data;

/// <summary>Plays while the computer's clock is wrong, and goes on when it is right again.</summary>
public sealed class WrongClockTests
{
    private const int Fare = 20;

    private static readonly DateTime start = new(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc);

    [TestCase(1)]
    [TestCase(400)]
    [TestCase(-1)]
    [TestCase(-4000)]
    public void Nobody_waits_for_the_wrong_day(int daysAhead)
    {
        using var folder = new TemporaryFolder();
        PlayAll(folder, start.AddDays(daysAhead));
        var today = PlayAll(folder, start.AddHours(1));
        Assert.That(PlayAll(folder, start.AddDays(1)), Is.EqualTo((5, true, true, true, today.Logins + 1)));
    }

    [Test]
    public void Rivals_go_on_playing()
    {
        using var folder = new TemporaryFolder();
        using (var player = new SavedPlayer(folder.Path, utcStart: start.AddDays(400)))
        {
            player.Login();
            player.DataBase.GetLobby().GetRanking().StartRace();
            player.DataBase.SaveNow();
        }
        foreach (var day in new[] { 0, 4 })
        {
            using var player = new SavedPlayer(folder.Path, utcStart: start.AddDays(day));
            player.Login();
            var race = player.DataBase.GetLobby().GetRanking();
            race.Advance();
            player.DataBase.SaveNow();
            Assert.That(race.GetBots().Max(rival => rival.GetCurrentRating()), day == 0 ? Is.LessThan(100) : Is.GreaterThan(100));
        }
    }

    [Test]
    public void A_clock_that_is_put_right_in_a_run_takes_no_energy()
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path, utcStart: start);
        game.RunUntil(game.IsIn<DungeonMode>);
        game.Runtime.Clock.TurnCalendar(TimeSpan.FromHours(-5));
        game.Step(0.1);
        Assert.That(DataBase.Current.GetLobby().GetActionPointData().IsFull());
    }

    [Test]
    public void What_began_before_the_time_was_known_counts_from_then()
    {
        using var folder = new TemporaryFolder();
        var time = new TaskCompletionSource<DateTime?>();
        using var player = new SavedPlayer(folder.Path, time: time.Task);
        player.Login();
        var data = player.DataBase;
        var (probe, energy, store) = (data.GetWorldMap().GetProbe(data.Tables.GetRows<RowProbe>().First().Id), data.GetLobby().GetActionPointData(), data.GetStore());
        probe.Start(1, 0, 0);
        Assert.That(data.GetLobby().GetFortune().Run());
        store.GetStoreBank().AddAmount(1_000_000);
        energy.AddActionPoint(1000);
        player.Game.Runtime.RunFrame(3600);
        data.GetLobby().GetIdleDungeon().Reward();
        data.GetLobby().GetRanking().StartRace();
        data.GetLobby().GetRanking().Advance();
        Assert.That(data.GetLobby().GetRanking().GetBot(0).IsOnline());
        data.SaveNow();

        time.SetResult(start);
        player.Game.Step(1);
        data.FollowClock();
        Assert.That(data.Now.Date, Is.EqualTo(start.Date));
        Assert.That(probe.IsInProgress());
        Assert.That(data.GetLobby().GetFortune().CanRun(), Is.False);
        Assert.That(data.GetLobby().GetFortune().GetRemainTime(), Is.LessThan(TimeSpan.FromHours(12)));
        Assert.That(store.GetStoreBank().GetSchedule().GetRemainSeconds(), Is.GreaterThan(0));
        Assert.That(data.GetLobby().GetIdleDungeon().HasReward(), Is.False);
        Assert.That(data.GetRecord().GetSignupAt().Date, Is.EqualTo(start.Date));
        Assert.That(energy.GetActionPoint(), Is.EqualTo(Configs.Current.GetMaxActionPoint() + 1000));
    }

    [TestCase(1, 5)]
    [TestCase(100, 3)]
    public void What_is_paid_for_before_the_time_is_known_is_not_over_when_it_is(int daysLater, int daysWithoutAds)
    {
        using var folder = new TemporaryFolder();
        using (var player = new SavedPlayer(folder.Path, utcStart: start))
        {
            player.Login();
            new BarePlay().OnPurchaseConfirmed("com.ambergate.kova.vipn");
        }
        var (now, time) = (start.AddDays(daysLater), new TaskCompletionSource<DateTime?>());
        using var later = new SavedPlayer(folder.Path, utcStart: now, time: time.Task);
        later.Login();
        later.CompareCopies();
        var (data, mode) = (later.DataBase, new BarePlay());
        mode.OnPurchaseConfirmed("com.ambergate.kova.vipn2");
        mode.OnPurchaseConfirmed("com.ambergate.kova.pass1");   // the player has ordered the pass earlier, and pays now

        time.SetResult(ServerClock.ToStoredTimeZone(now));
        later.Game.Step(1);
        data.FollowClock();
        data.GetStore().BeginSeasons();
        Assert.That(data.GetSchedule().GetSchedule(ScheduleDataId.AdFree).GetRemainSeconds() / 86400.0, Is.EqualTo(daysWithoutAds).Within(0.01));
        Assert.That(data.GetStore().GetStoreIAP().FindItem("com.ambergate.kova.pass1").GetSchedule().GetAt(), Is.EqualTo(data.GetStore().GetStoreBattlePass().GetSchedule().GetAt()).Within(TimeSpan.FromSeconds(1)));
    }

    // Uses everything that a day offers. Returns what there was: runs, heroes back from a probe, a turn of the wheel, gifts and bargains, and the number of logins.
    private static (int Runs, bool HasReturned, bool HasTurned, bool HasShopped, int Logins) PlayAll(TemporaryFolder folder, DateTime now)
    {
        using var player = new SavedPlayer(folder.Path, utcStart: now);
        player.Login();
        var (data, runs) = (player.DataBase, 0);
        for (var energy = data.GetLobby().GetActionPointData(); energy.HasActionPoint(Fare); runs++)
            energy.UseActionPoint(Fare);
        var probe = data.GetWorldMap().GetProbe(data.Tables.GetRows<RowProbe>().First().Id);
        var hasReturned = probe.TryFinish();
        probe.Start(1, 0, 0);
        var hasTurned = data.GetLobby().GetFortune().Run();
        var (gift, bargain) = (data.GetStore().GetStoreFreeItem().GetFreeItem(data.Tables.GetRows<RowFreeItem>().First().Id), data.GetStore().GetStoreRandom().GetItem(0));
        gift.Renew();   // each view that shows the gift renews it first
        var hasShopped = gift.GetStep() == 0 && !bargain.IsSoldOut();
        gift.Reward();
        bargain.SetSoldOut();
        data.SaveNow();
        return (runs, hasReturned, hasTurned, hasShopped, data.GetRecord().GetRecord(RecordType.Login, 0));
    }

    private sealed class BarePlay : PlayMode;
}
