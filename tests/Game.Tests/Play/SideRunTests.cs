/*
 * Plays side runs in the running game and checks what pays for them (a ticket, an advertisement or
 * a pass), what the lobby opens afterwards, and how the list and the entry popup follow the
 * tickets. Every test starts from the state that Prepare leaves: the first run is rewarded, the
 * rank is high enough for the pig run, and two tickets are there. The tests change records and
 * items directly and then step the game, because the views need time to catch up. A test that
 * comes back from a run calls FinishRun before GoHome.
 */
using Game.Play;
using Game.Play.CutScenes;
using Game.Tests.Ads;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Missions;
using Game.UI.Pages;
using Game.UI.Store;
using Game.UI.Store.Vip;
using Game.UI.Tower;

namespace Game.Tests.Play;

/// <summary>Tests side runs, which cost a ticket, or an advertisement when there is none.</summary>
public sealed class SideRunTests : LobbyTest
{
    /// <summary>
    /// The id of a dungeon; the bait below is the id of an item. The two numbers are equal but are
    /// used in different tables, so changing one does not change the other.
    /// </summary>
    private const int PigRun = 711;
    private const int Bait = 711;

    private static int Runs => Data.GetRecord().GetRecord(RecordType.EnterSubDungeonBigPig, 0);

    /// <summary>
    /// Counts anew at each access, so a test that compares with an earlier amount has to keep that
    /// in a variable first.
    /// </summary>
    private static int Tickets => Items.GetAmount(Bait);

    private static int Scrap => Items.GetAmount(ItemIds.Scrap);

    private UIPopupEnterSubDungeon Door => Game.Views.FindPopup<UIPopupEnterSubDungeon>()!;

    protected override void Prepare()
    {
        FinishRun();
        // Rises one rank at a time and ends only when the run is unlocked, so PigRun must be a run
        // that some rank unlocks.
        while (!Data.GetOperationRank().IsSubDungeonUnlocked(PigRun))
            Data.GetOperationRank().LevelUp();
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();   // so that the daily gift does not open
        // The ticket test expects this 3 again after its side run, which shows that a side run
        // leaves the record alone.
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, 3);
    }

    [Test]
    public void A_ticket_pays_for_a_run_and_the_hero_comes_back_to_where_he_was()
    {
        Assert.That(Tickets, Is.EqualTo(2), "those of the day");
        Door.OpenFor(PigRun);
        Assert.That((Door.bigPig.ActiveSelf, Door.bannerNoAd.Entity.ActiveSelf), Is.EqualTo((true, false)));
        Game.Step(0.5);
        // Taps the screen instead of calling Click, with one frame between, so that the later taps
        // come about 1/60 of a second after the one before. If a second tap paid as well, no
        // ticket would be left and two runs would be counted, instead of one and one.
        for (var tap = 0; tap < 3; tap++)
        {
            Game.Runtime.Input.Tap(TestGame.MiddleOf(Door.btnEnter.button));
            Game.Runtime.RunFrame(1 / 60.0);
        }
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        Assert.That((Tickets, Runs), Is.EqualTo((1, 1)), "however often he presses in his hurry");
        Assert.That(Data.GetRecord().GetRecord(RecordType.EnterSubDungeon, 0), Is.EqualTo(1), "quests ask for any of them");
        FinishRun();
        GoHome();
        Assert.That(Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0), Is.EqualTo(3));
        Assert.That(Game.Runtime.Settings.GetInt(StoredNotes.WayBack), Is.Zero, "he stays where the next run leads him");
        Game.RunUntil(() => Game.Views.FindPopup<UIPopupSpecialMission>()!.IsOpen());
        var lesson = Game.Views.FindObject<UITutorial>()!;
        Assert.That((lesson.IsTutorialShowing(), Door.IsOpen()), Is.EqualTo((true, false)), "nothing covers what he is told");
        // The condition itself taps the dialogue each time it is checked, so the test need not
        // know how many lines the lesson has.
        Game.RunUntil(() =>
        {
            lesson.dialogue.OnTap();
            return !lesson.IsTutorialShowing();
        });
        Game.Step(0.1);
        Assert.That(Door.IsOpen(), "with a ticket left, the way back in is open");
    }

    [Test]
    public void After_a_run_by_helicopter_nobody_lands_in_the_tower()
    {
        const int Flight = 701;
        Lobby.EnterDungeon(Flight);
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        FinishRun();
        GoHome();
        Lobby.OpenTowerPage();
        var tower = Game.Views.FindPage<UIPageLobbyRoguelike>()!;
        WaitFor<PageLobbyRoguelike>(tower);
        tower.btnEnter.Click();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        // Gives a cut scene that starts a little after the hero appears the time to show up; the
        // search below would otherwise prove less.
        Game.Step(1);
        Assert.That(Game.Runtime.Scenes.Find<AHelicopterCutScene>(), Is.Null);
    }

    [Test]
    public void Whoever_has_gone_on_to_a_usual_dungeon_is_offered_no_other_side_run()
    {
        Game.Runtime.Settings.SetInt(StoredNotes.SideRun, (int)DungeonSubType.BigPig);   // he left before the offer had its turn
        Lobby.EnterDungeon(1);
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        FinishRun();
        GoHome();
        // The popup opens some time after the return, so without this wait the check could pass
        // too early.
        Game.Step(2);
        Assert.That(Game.Views.FindPopup<UIPopupSpecialMission>()!.IsOpen(), Is.False);
    }

    [Test]
    public void The_list_of_side_runs_follows_the_tickets([Values] bool staysOpen)
    {
        var missions = Game.Views.FindPopup<UIPopupSpecialMission>()!;
        missions.Open();
        Game.Step(0.1);
        var den = missions.Entity.GetAllInChildren<UIPanelSubDungeonItem>().Single(item => item.SubType == DungeonSubType.BigPig);
        Assert.That((den.ads.ActiveSelf, missions.tabs[0].redDot.ActiveSelf), Is.EqualTo((false, true)));
        // Takes tickets of every kind, not only the bait, because the red dot checked below
        // belongs to the whole tab.
        foreach (var key in Data.Tables.GetRows<RowSubDungeonKey>())
            Items.RemoveItem(key.Id, Items.GetAmount(key.Id));
        Game.Step(1.1);
        Assert.That((den.ads.ActiveSelf, missions.tabs[0].redDot.ActiveSelf), Is.EqualTo((true, false)));

        if (!staysOpen)
            missions.Close();
        // One frame of a whole day crosses midnight at whatever hour the test begins.
        Game.Runtime.RunFrame(TimeSpan.FromDays(1).TotalSeconds);
        Game.Step(1.1);
        // Two tickets come in both cases. The open list drops its advertisement sign, while the
        // closed one still has the sign from before, hence !staysOpen.
        Assert.That((Tickets, missions.IsOpen(), den.ads.ActiveSelf), Is.EqualTo((2, staysOpen, !staysOpen)), "midnight brings new ones to whoever stays at home");
    }

    [Test]
    public void Whoever_waits_for_tickets_at_the_door_can_enter_at_midnight()
    {
        Items.RemoveItem(Bait, Tickets);
        // With neither a ticket nor an advertisement left, nothing can pay, so the button must
        // look disabled.
        Data.GetRecord().SetRecord(RecordType.AdsBigPig, 0);
        Door.OpenFor(PigRun);
        Assert.That(Door.btnEnter.button.LooksDisabled);
        Game.Runtime.RunFrame(TimeSpan.FromDays(1).TotalSeconds);
        Game.Step(0.1);
        Assert.That((Tickets, Door.btnEnter.button.LooksDisabled), Is.EqualTo((2, false)), "the popup has counted down to them");

        // Looked up after midnight, so that it is the quest of the new day. Single also demands
        // that exactly one daily quest asks for side runs.
        var quest = Data.Tables.GetRows<RowDailyQuest>().Select(row => Data.GetQuest().GetQuest(row.QuestId))
            .Single(quest => quest.Asks(RecordType.EnterSubDungeon));
        Door.btnEnter.button.Click();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        Game.Step(0.1);
        Assert.That(quest.GetProgress(), Is.EqualTo(1), "the run counts for the new day");
    }

    [Test]
    public void The_list_begins_with_the_hardest_run_and_opens_where_it_was_left()
    {
        const int NextPigRun = PigRun + 1;
        while (!Data.GetOperationRank().IsSubDungeonUnlocked(NextPigRun))
            Data.GetOperationRank().LevelUp();
        var missions = Game.Views.FindPopup<UIPopupSpecialMission>()!;
        // The first round finds 712, with only the way back to easier runs, and steps to 711. The
        // second round opens the list anew and must find 711, with only the way forward.
        foreach (var run in new[] { NextPigRun, PigRun })
        {
            missions.Open();
            Game.Step(0.5);
            var den = missions.Entity.GetAllInChildren<UIPanelSubDungeonItem>().Single(item => item.SubType == DungeonSubType.BigPig);
            Assert.That((den.CurrentRow.Id, den.prev.Entity.ActiveSelf, den.next.Entity.ActiveSelf), Is.EqualTo((run, run == NextPigRun, run == PigRun)));
            den.prev.Click();
            missions.Close();
        }
    }

    [Test]
    public void Without_a_ticket_an_advertisement_pays_once_a_day()
    {
        Items.RemoveItem(Bait, Tickets);
        Door.OpenFor(PigRun);
        Assert.That((Door.btnEnter.costText.Content, Door.bannerNoAd.Entity.ActiveSelf), Is.EqualTo(("1/1", true)));
        Assert.That(Door.btnEnter.button.LooksDisabled, Is.False, "it can be pressed");
        Door.btnEnter.button.Click();
        Assert.That(Runs, Is.Zero, "the player is asked first");
        Game.Views.FindPopup<UIPopupAdConfirm>()!.Close();
        // This record holds the advertisements that are left: 0 means none, and watching one below
        // takes it from 1 to 0.
        Data.GetRecord().SetRecord(RecordType.AdsBigPig, 0);
        // Sets up the open popup again after the record was changed behind its back.
        Door.SetUp(PigRun);
        Door.btnEnter.button.Click();
        Assert.That((Runs, Door.IsOpen()), Is.EqualTo((0, true)), "nothing is left to pay with");

        Data.GetRecord().SetRecord(RecordType.AdsBigPig, 1);
        Door.SetUp(PigRun);
        Viewer.WaitForOffer(Game);
        Door.btnEnter.button.Click();
        Viewer.Agree(Game);
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        Assert.That((Data.GetRecord().GetRecord(RecordType.AdsBigPig, 1), Runs), Is.EqualTo((0, 1)));
    }

    [Test]
    public void Whoever_would_rather_not_run_himself_is_shown_the_pass_for_it()
    {
        const string Pass = "com.ambergate.kova.vips";
        Door.OpenFor(PigRun);
        Door.btnQuick.button.Click();
        var shop = Game.Views.FindPopup<UIPopupVIP>()!;
        Assert.That((Tickets, shop.Entity.GetAllInChildren<UIStoreVIPItem>().Select(pass => pass.Pid)), Is.EqualTo((2, new[] { Pass })));
        shop.Close();
        ((LobbyMode)Game.Mode!).OnPurchaseConfirmed(Pass);
        // Taken before the click, since all three may change with it. The promised amount is a
        // text, so the gain in scrap is compared as text too.
        var (before, scrap, promised) = (Tickets, Scrap, Door.rewards[0].amountText.Content);
        Door.btnQuick.button.Click();
        Assert.That((Tickets, Runs, $"{Scrap - scrap}"), Is.EqualTo((before - 1, 1, promised)));
    }

    /// <summary>
    /// Gives out the reward without a fight and does not leave the dungeon.
    /// </summary>
    private void FinishRun()
    {
        Game.Step(8);   // until the fight has begun
        Data.Reward();
    }
}
