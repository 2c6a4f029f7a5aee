using Game.Play;
using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Tests.Data;
using Game.UI.Battle.Minimap;
using Game.UI.Results;
using Game.UI.Tower;

namespace Game.Tests.Rooms;

/// <summary>Lets the computer play dungeons of both worlds.</summary>
public sealed class DungeonTests
{
    private static IEnumerable<int> Dungeons => TestRun.IsLong ? Enumerable.Range(1, 60) : [8];

    private static IEnumerable<int> SideRuns => TestRun.IsLong ? [701, 702, 703, 704, 711, 712, 713, 714, 721, 722, 723, 724] : [701, 711, 721];

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 3 : 1);

    [Test, Category("Slow")]
    public void Every_dungeon_leads_from_its_landing_home([ValueSource(nameof(Dungeons))] int dungeon, [ValueSource(nameof(Seeds))] int seed)
    {
        var isWon = false;
        for (var attempt = 0; attempt < 3 && !isWon; attempt++)
        {
            using var folder = new TemporaryFolder();
            using var run = new PlayedDungeon(folder.Path, dungeon, seed + (100 * attempt));
            run.Play();
            isWon = run.IsWon;
            TestContext.Out.WriteLine($"Dungeon {dungeon}, seed {seed}, {(isWon ? "won" : "lost")}: {string.Join(", ", run.Stays.Select(stay => $"{stay.Room} {stay.Seconds:0}"))}");
        }
        Assert.That(isWon);
    }

    /// <summary>The side runs are a flight, a pig and a vault. Each ends at the latest when its time is up.</summary>
    [Test, Category("Slow")]
    public void Every_side_run_leads_home([ValueSource(nameof(SideRuns))] int dungeon)
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, dungeon, seed: 1);
        run.Play();
        TestContext.Out.WriteLine($"Side run {dungeon}: {string.Join(", ", run.Stays)}");
        Assert.That((DataBase.Current.GetDungeon().IsInProgress(), DataBase.Current.GetWorldMap().GetTotalStars()), Is.EqualTo((false, 0)), "stars are for dungeons");
    }

    [TestCase(PlayedDungeon.Tower, "icon/weapon")]
    [TestCase(701, "icon/helicopter")]
    [TestCase(711, "pickup/gold-pile", Description = "the pig, which walks about somewhere")]
    [TestCase(721, "icon/gift", Description = "and not to the dummy")]
    public void An_arrow_leads_to_what_comes_first(int dungeon, string picture)
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, dungeon, seed: 1);
        run.Game.RunUntil(() => run.Game.Find<AIndicator>() != null, 30);
        Assert.That(run.Game.Find<AIndicator>()!.picture.Sprite!.Name, Is.EqualTo(picture));
    }

    [Test]
    public void Nobody_takes_a_trial_without_a_gun_and_its_sign_stays_in_sight()
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, PlayedDungeon.Tower, seed: 1);
        run.Game.RunUntil(() => run.IsPlaying, 30);
        run.Game.Step(10);   // until the hero has landed
        var views = run.Game.Framework.GetUIManager();
        var stage = DataBase.Current.GetDungeon().GetStage();
        foreach (var hasGun in new[] { false, true })
        {
            if (hasGun)
                run.Game.Run(((DungeonMode)run.Game.Framework.GetCurrentMode()!).ChangeFixedWeapon(2101, 0));
            var popup = views.FindPopup<UIPopupEntranceTrial>()!;
            popup.Open();
            popup.SetUp(TrialType.VIT);
            popup.btnEnter.Click();
            Assert.That((popup.IsOpen() && !hasGun, stage.HasMap()), Is.EqualTo((false, hasGun)));
        }
        run.Game.RunUntil(() => run.Game.Find<UIMinimap>()?.iconTrial.iconVIT.ActiveInHierarchy == true, 30);
    }

    [Test]
    public void The_guns_before_a_trial_are_there_once_past_a_restart()
    {
        using var folder = new TemporaryFolder();
        var closed = "";
        for (var start = 0; start < 2; start++)
        {
            using var run = new PlayedDungeon(folder.Path, PlayedDungeon.Tower, seed: 1);
            run.Game.RunUntil(() => run.IsPlaying, 30);
            run.Game.Step(10);   // until the hero has landed
            if (start > 0)
                Assert.That(run.TakePicture(), Is.EqualTo(closed).And.Not.Null);
            foreach (var gun in run.Game.FindAll<APickupItem>().Take(2))
            {
                gun.Pickup();   // the hero lays down the gun that he had before
                run.Game.Step(1);
            }
            run.Game.Runtime.Application.End();
            closed = run.TakePicture();
        }
    }

    [TestCase(true, 1)]
    [TestCase(false, 0)]
    public void Who_gives_up_in_the_tower_keeps_a_floor_that_is_won(bool isWon, int floors)
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, PlayedDungeon.Tower, seed: 1);
        DataBase.Current.GetDungeon().GetRoguelike().SelectTrial(TrialType.STR);
        DataBase.Current.GetDungeon().GetStage().BuildTrialStage(RoomDifficult.STR);
        run.Game.Framework.EnterDungeon();
        run.Game.RunUntil(() => run.IsFighting, 60);
        var mode = (DungeonMode)run.Game.Framework.GetCurrentMode()!;
        if (isWon)
            mode.ClearRoom();
        mode.GiveUpDungeon();
        run.Game.RunUntil(() => run.Game.Find<UIPageRoguelikeDungeonReward>()?.Entity.ActiveInHierarchy == true, 30);
        mode.Reward();
        var (records, bag) = (DataBase.Current.GetRecord(), DataBase.Current.GetLobby().GetInventory());
        Assert.That((records.GetRecord(RecordType.TopRoguelike, 0), bag.GetRuneItems().Sum(essence => essence.GetAmount())), Is.EqualTo((floors, floors)));
    }

    [Test, Category("Slow")]
    public void The_tower_leads_to_its_top([ValueSource(nameof(Seeds))] int seed)
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, PlayedDungeon.Tower, seed);
        run.Play();
        TestContext.Out.WriteLine($"Tower: {string.Join(", ", run.Stays)}");
        Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.TopRoguelike, 0), Is.EqualTo(10));
        Assert.That(DataBase.Current.GetLobby().GetInventory().GetRuneItems().Sum(essence => essence.GetAmount()), Is.EqualTo(55), "each floor brings as many as its number");
    }

    [Test, Category("Slow")]
    public void A_hundred_rooms_leave_nothing_behind()
    {
        using var folder = new TemporaryFolder();
        using var run = new PlayedDungeon(folder.Path, dungeon: 1, seed: 1);
        run.Play();
        run.PlayAgain();
        run.Game.Step(2);
        var before = Remains.Count(run.Game);
        while (run.Stays.Count < (TestRun.IsLong ? 300 : 100))
            run.PlayAgain();
        run.Game.Step(2);
        Assert.That(Remains.FindMore(before, Remains.Count(run.Game)), Is.Empty);
    }

    [Test, Category("Slow")]
    public void A_run_goes_on_where_the_game_was_closed([ValueSource(nameof(Seeds))] int seed)
    {
        var luck = new Random(seed);
        using var folder = new TemporaryFolder();
        var (closed, compared) = ((string?)null, 0);   // the room as the player has left it; null while he was on his way to another one
        for (var start = 0; ; start++)
        {
            using var run = new PlayedDungeon(folder.Path, dungeon: 2 + (9 * (seed - 1)), seed);
            run.Game.RunUntil(() => run.IsPlaying || run.IsHome, 60);
            run.Game.Step(0.5);
            if (closed != null && run.TakePicture() is { } found)
            {
                Assert.That(found, Is.EqualTo(closed), $"start {start}");
                compared++;
            }
            for (var frames = luck.Next(1200 + (100 * start)); frames > 0 && DataBase.Current.GetDungeon().IsInProgress(); frames--)
            {
                if (!run.IsFighting)
                    closed = run.TakePicture();   // a fight that was left starts again from its beginning
                run.Play(seconds: 0.01);
            }
            if (!DataBase.Current.GetDungeon().IsInProgress())
                break;
            var isFighting = run.IsFighting;
            run.Game.Runtime.Application.End();
            if (!isFighting)
                closed = run.TakePicture();   // the loot that was still in the air counts too
            else   // a timed quest that began with the fight is kept
                closed = closed?.Replace(NameQuest(0), NameQuest(DataBase.Current.GetDungeon().FindStored()!.dynamicQuest.Id), StringComparison.Ordinal);
        }
        Assert.That(compared, Is.Positive);

        static string NameQuest(int id) => $"\"dynamicQuest\":{{\"Id\":{id}}}";
    }

    [Test]
    public void A_power_cut_costs_no_more_than_the_room()
    {
        using var folder = new TemporaryFolder();
        using var rest = new TemporaryFolder();
        (int, int, int) place;
        using (var run = new PlayedDungeon(folder.Path, dungeon: 1, seed: 1))
        {
            run.Play(seconds: 60);
            Assert.That(run.Stays, Is.Not.Empty, "he has been through a door");
            place = FindPlace();
            PowerCut.Copy(folder.Path, rest.Path, hasCache: false);
        }
        using var next = new PlayedDungeon(rest.Path, dungeon: 1, seed: 1);
        Assert.That(FindPlace(), Is.EqualTo(place));

        static (int Stage, int X, int Y) FindPlace() => DataBase.Current.GetDungeon().GetStage() is var stage ? (stage.GetStage(), stage.GetPosX(), stage.GetPosY()) : default;
    }
}
