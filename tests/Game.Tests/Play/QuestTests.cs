using Game.Play;
using Game.Tests.Ads;
using Game.UI.Items;
using Game.UI.Lobby.Idle;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Game.UI.Quest;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Beginner;
using Game.UI.Quest.Book;
using Game.UI.Store.Packages;

namespace Game.Tests.Play;

/// <summary>Tests the quests of the lobby.</summary>
public sealed class QuestTests : LobbyTest
{
    private static int Gems => Items.GetAmount(ItemIds.Cash);

    private static int WeeklyRewarded => Data.GetRecord().GetRecord(RecordType.WeeklyRewarded, 0);

    protected override void Prepare()
    {
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.BeginnerQuest))
            Data.GetOperationRank().LevelUp();
        foreach (var lesson in Data.Tables.GetRows<RowTutorial>().Where(row => row.Id != 2011))
            Data.GetTutorial().Complete(lesson.Id);
    }

    [Test]
    public void A_finished_quest_pays_once_and_moves_the_week_on()
    {
        Game.Runtime.Scenes.Find<UISideMenuQuest>()!.button.Click();
        var board = Game.Views.FindPopup<UIPopupQuest>()!.board;
        var login = FindRow("Quest_2001_1");
        var gems = Gems;
        login.ClaimReward();
        login.ClaimReward();
        Assert.That((Gems - gems, board.weeklyReward.progressText.Content), Is.EqualTo((10, "1 / 40")));
        Assert.That(Rows().Last().nameText.LabelKey, Is.EqualTo("Quest_2001_1"), "what is claimed goes to the end");

        Assert.That(Lobby.ClaimWeek(30), Is.Empty, "it is not earned yet");
        Data.GetRecord().SetRecord(RecordType.WeeklyExp, 35);
        board.weeklyReward.SetUp();
        var tickets = Items.GetAmount(ItemIds.GunTicket);
        Game.Step(0.5);
        Game.Tap(board.weeklyReward.rewards.Single(step => step.Id == 40).button);
        Assert.That((WeeklyRewarded, Game.Views.FindObject<UIItemBubble>()!.Entity.ActiveSelf || Game.Views.GetTopPopup() is not UIPopupQuest), Is.EqualTo((0, true)), "out of reach, and tells about itself");
        Game.Views.FindPopup<UIPopupQuest>()!.Open();
        var weekly = board.tabs.Single(tab => tab.Type == QuestType.Weekly);
        Assert.That(weekly.redDot.ActiveSelf, "three steps wait");
        board.weeklyReward.rewards.Single(step => step.Id == 30).OnClick();
        Assert.That(weekly.redDot.ActiveSelf, Is.False);
        Assert.That((WeeklyRewarded, Gems - gems, Items.GetAmount(ItemIds.GunTicket) - tickets), Is.EqualTo((30, 60, 6)), "with all steps before it");
    }

    [Test]
    public void The_first_week_of_quests_begins_when_the_player_first_looks_at_them()
    {
        var book = Game.Views.FindPopup<UIPopupQuest>()!;
        LetPass(days: 4);
        book.Open();
        Data.GetRecord().SetRecord(RecordType.WeeklyExp, 35);
        book.Close();
        LetPass(days: 5);
        book.Open();   // opening the book begins no new week
        Assert.That(Data.GetRecord().GetRecord(RecordType.WeeklyExp, 0), Is.EqualTo(35));
        book.Close();
        LetPass(days: 3);
        Assert.That(Data.GetRecord().GetRecord(RecordType.WeeklyExp, 0), Is.Zero);

        void LetPass(int days)
        {
            Game.Runtime.RunFrame(TimeSpan.FromDays(days).TotalSeconds);
            Data.RefreshOnLogin();
            Game.Views.CloseAllPopups();
        }
    }

    [Test]
    public void An_achievement_goes_on_to_its_next_step()
    {
        Data.GetRecord().SetRecord(RecordType.KillMonster, 600);
        Data.GetQuest().RefreshQuests();
        var popup = Game.Views.FindPopup<UIPopupQuest>()!;
        popup.Open();
        popup.board.OnSelectTab((int)QuestType.Achievement);
        Assert.That(Rows()[0].progressText.Content, Is.EqualTo("600/100"));
        Rows()[0].ClaimReward();
        Assert.That(Rows()[0].progressText.Content, Is.EqualTo("600/500"));
        Rows()[0].ClaimReward();
        Assert.That(Rows().Single(row => row.nameText.LabelKey == "Quest_3001").progressText.Content, Is.EqualTo("600/2000"));
    }

    [Test]
    public void A_guide_quest_pays_by_itself_and_makes_room_for_the_next()
    {
        Data.Reward();   // ends the first run
        Game.Views.CloseAllPopups();
        var (guide, first) = (Game.Views.FindPage<UIPageLobbyWorld>()!.guideQuest, Data.GetQuest().GetCurrentGuideQuest());
        Data.GetRecord().SetRecord(RecordType.EnterDungeon, 2);
        guide.Entity.SetActive(false);
        guide.Entity.SetActive(true);
        Game.Step(0.1);
        var pay = ItemDropQueries.RollDrops(Data.Tables, Data.Tables.FindQuest(first.GetId()).Reward).First();
        var before = Items.GetAmount(pay.Id);
        Data.GetRecord().AddRecord(RecordType.ClearRoom, 5);
        Game.Step(0.1);
        Assert.That((Items.GetAmount(pay.Id) - before == pay.Amount, first.IsRewarded(), guide.progressText.Content), Is.EqualTo((true, true, "1 / 1")));
        var (seen, hints, hint) = (new HashSet<string>(), new HashSet<string>(), Game.Views.FindPopup<UIPopupGuideQuest>()!);
        for (var frame = 0; frame < 120; frame++)
        {
            Game.Step(1 / 60.0);
            seen.Add(guide.progressText.Content);
            guide.button.Click();
            hints.Add(hint.description.Content);
            hint.Close();
        }
        Assert.That(seen, Is.EqualTo(new[] { "1 / 1", "0 / 10" }));
        Assert.That(hints, Has.Count.EqualTo(2), "the hint for one of both quests, whenever the player asks");
    }

    [TestCase(new int[0], 4, Description = "the day that came last")]
    [TestCase(new[] { 3, 2 }, 2)]
    [TestCase(new[] { 5 }, 4, Description = "a day that is still to come pays nothing")]
    public void The_book_opens_on_the_first_day_that_pays(int[] daysDone, int expected)
    {
        Data.GetRecord().SetRecord(RecordType.Login, Data.GetRecord().GetRecord(RecordType.BeginnerQuestStartLogin, 0) + 4);
        var book = Game.Views.FindPopup<UIPopupBeginnerQuest>()!;
        foreach (var day in daysDone)
            Data.GetQuest().GetQuest(BeginnerQuestQueries.GetQuestsOfDay(Data.Tables, 1, day).First().QuestId).SetStartProgress(-1000);
        book.OpenFor(1);
        Assert.That(book.tabs.Single(tab => tab.IsOn).Day, Is.EqualTo(expected));
    }

    [Test]
    public void The_first_book_ends_with_a_hero_and_makes_room_for_the_second()
    {
        const int OpenChests = 612;
        var entries = Game.Runtime.Scenes.FindAll<UISideMenuBeginnerQuest>(includeInactive: true).OrderBy(entry => entry.group).ToList();
        entries[0].button.Click();
        var book = Game.Views.FindPopup<UIPopupBeginnerQuest>()!;
        Assert.That((book.IsOpen(), book.tabs.Count(tab => !tab.isLock)), Is.EqualTo((true, 1)), "one day for each day on which he came");
        foreach (var row in BeginnerQuestQueries.GetQuestsOfGroup(Data.Tables, 1))
            Data.GetQuest().GetQuest(row.QuestId).Reward();
        Data.GetQuest().GetQuest(OpenChests);   // the quest exists already, though its day has not come yet
        Data.GetRecord().AddRecord(RecordType.OpenChest, 4);
        book.SetUp(1);
        book.reward.rewards.Single(step => step.Id == 21).OnClick();
        Assert.That(Items.HasHero(4));
        book.Close();
        Game.Step(0.1);
        Assert.That(entries.Select(entry => entry.Entity.ActiveSelf), Is.EqualTo(new[] { false, true }));
        Game.Views.FindPopup<UIPopupPackage>()!.Close();
        entries[1].button.Click();
        Assert.That((book.IsOpen(), Data.GetQuest().GetQuest(OpenChests).GetProgress()), Is.EqualTo((false, 0)), "it begins tomorrow");
        Data.GetSchedule().GetSchedule(ScheduleDataId.BeginnerQuest).SetAt(Data.Now.AddMinutes(-1));
        Data.GetRecord().AddRecord(RecordType.Login, 1);
        entries[1].button.Click();
        Assert.That((book.IsOpen(), book.tabs.Count(tab => !tab.isLock)), Is.EqualTo((true, 1)));
        book.Close();
        book.OpenFor(3);
        Assert.That(book.IsOpen(), Is.False, "there is no third book");
    }

    [Test]
    public void A_book_that_nobody_knows_is_followed_by_the_next()
    {
        Data.GetRecord().SetRecord(RecordType.BeginnerQuestGroup, 0);
        Data.RefreshOnLogin();
        Assert.That(Data.GetRecord().GetRecord(RecordType.BeginnerQuestGroup, 0), Is.EqualTo(1));
    }

    [Test]
    public void Each_day_on_which_the_player_comes_has_a_gift()
    {
        var sheet = Game.Views.FindPopup<UIPopupDailyAttendance>()!;
        Assert.That((sheet.IsOpen(), Data.GetRecord().GetRecord(RecordType.DailyAttendance, 0)), Is.EqualTo((true, 2)));
        sheet.Close();
        ComeBack();
        Assert.That(sheet.IsOpen(), Is.False, "once a day");
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetAt(Data.Now.AddSeconds(-1));
        ComeBack();
        Assert.That(Items.HasHero(2), "joins on the second day");
        sheet = Game.Views.FindPopup<UIPopupDailyAttendance>()!;
        sheet.Close();
        sheet.Open();
        Assert.That(SecondGift(), Is.EqualTo(2), "the sheet goes on telling what was given");
        var cards = Items.GetAmount(ItemIds.HeroCard);
        Data.GetRecord().SetRecord(RecordType.DailyAttendance, 2);
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetAt(Data.Now.AddSeconds(-1));
        ComeBack();
        Assert.That(Items.GetAmount(ItemIds.HeroCard) - cards, Is.EqualTo(15), "who is there already brings cards");
        sheet = Game.Views.FindPopup<UIPopupDailyAttendance>()!;
        Assert.That(sheet.speech.ActiveSelf, "the next one joins on the seventh day");
        sheet.Close();
        sheet.Open();
        Assert.That(SecondGift(), Is.EqualTo(ItemIds.HeroCard));
        sheet.Close();
        Data.GetRecord().SetRecord(RecordType.DailyAttendance, 8);
        sheet.Open();
        Assert.That(sheet.speech.ActiveSelf, Is.False, "nobody is to come any more");

        int SecondGift() => sheet.dailyAttendances[1].uiItem.ItemId;
    }

    [TestCase(false)]
    [TestCase(true, Description = "in a run, where each door saves")]
    public void Whoever_corrects_his_clock_while_the_game_is_open_keeps_his_energy_and_what_the_camp_gathers(bool isSavedFirst)
    {
        Game.Runtime.RunFrame(TimeSpan.FromHours(2.2).TotalSeconds);
        Data.GetLobby().GetActionPointData().UseActionPoint(40);
        Game.Step(1);
        var (left, gathered) = (Data.GetLobby().GetActionPointData().GetActionPoint(), Gather());
        Game.Runtime.Clock.TurnCalendar(TimeSpan.FromHours(-12));
        if (isSavedFirst)
            Data.SaveProgress();
        Game.Step(1);
        Assert.That((Data.GetLobby().GetActionPointData().GetActionPoint(), Gather()), Is.EqualTo((left, gathered)));

        static int Gather() => (int)(Data.Now - Data.GetLobby().GetIdleDungeon().GetStartTime()).TotalMinutes;
    }

    [Test]
    public void A_day_begins_for_whoever_leaves_the_game_open_over_midnight()
    {
        Game.LearnEverything();
        ComeBack();
        Game.Views.CloseAllPopups();
        var (days, sheet) = (Data.GetRecord().GetRecord(RecordType.Login, 0), Game.Views.FindPopup<UIPopupDailyAttendance>()!);
        var login = Data.Tables.GetRows<RowDailyQuest>().First().QuestId;
        Data.GetQuest().GetQuest(login).Reward();
        Game.Step(5);
        Assert.That(sheet.IsOpen(), Is.False);
        Game.Runtime.RunFrame(TimeSpan.FromDays(1).TotalSeconds);
        Game.RunUntil(sheet.IsOpen, atMostSeconds: 5);
        Assert.That((Data.GetRecord().GetRecord(RecordType.Login, 0), Data.GetQuest().GetQuest(login).IsRewardable()), Is.EqualTo((days + 1, true)));
    }

    [Test]
    public void The_camp_gathers_things_while_the_player_is_away()
    {
        Game.Views.CloseAllPopups();
        Assert.That(Data.GetLobby().GetIdleDungeon().HasReward(), Is.False);
        Game.Runtime.RunFrame(TimeSpan.FromHours(2.2).TotalSeconds);
        var treasure = Game.Views.FindPopup<UIPopupIdleDungeon>()!;
        treasure.Open();
        var shown = treasure.items.Count(item => item.Entity.ActiveSelf);
        var before = Items.GetAmount(ItemIds.Scrap);
        treasure.btnReward.Click();
        treasure.btnReward.Click();
        Assert.That(treasure.items.Take(shown).Select(item => item.ItemId), Is.Unique);
        Assert.That((shown > 0, Items.GetAmount(ItemIds.Scrap) > before), Is.EqualTo((true, true)));
        Assert.That((treasure.btnReward.Entity.ActiveSelf, treasure.goMax.ActiveSelf), Is.EqualTo((false, false)), "it begins anew");

        Viewer.WaitForOffer(Game);
        treasure.btnRewardAd.Click();
        Viewer.Agree(Game);
        Assert.That(Game.Views.FindObject<UIIdleDungeonAdReward>()!.Entity.ActiveSelf);
        Assert.That(treasure.adCount.Content, Is.EqualTo($"{Configs.Current.adsIdleDungeon - 1}/{Configs.Current.adsIdleDungeon}"));

        RowText.SetLanguage(Language.KR);
        Game.Runtime.RunFrame(TimeSpan.FromDays(1).TotalSeconds);
        Game.Step(1);
        Assert.That(treasure.elapsedTime.Content, Does.Contain("최대"), "nothing more fits in");
    }

    private void ComeBack()
    {
        Game.Framework.GotoLobby();
        Game.Step(1);
        Game.RunUntil(() => Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap && Game.Views.CurrentPage is UIPageLobbyWorld);
        Game.Step(0.5);
    }

    private List<UIQuest> Rows() =>
        [.. Game.Runtime.Scenes.FindAll<UIQuest>().Where(row => row.Entity.ActiveInHierarchy).OrderBy(row => row.Entity.SiblingIndex)];

    private UIQuest FindRow(string textKey) => Rows().Single(row => row.nameText.LabelKey == textKey);
}
