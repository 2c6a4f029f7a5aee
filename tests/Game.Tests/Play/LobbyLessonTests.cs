using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Onboarding;
using Game.UI.Lobby.Tabs;
using Game.UI.Pages;
using Game.UI.Rooms;

namespace Game.Tests.Play;

/// <summary>Tests how the lobby leads a new player, who does what the hand shows him.</summary>
public sealed class LobbyLessonTests : LobbyTest
{
    private UIBlocking Blocking => Game.Views.FindObject<UIBlocking>()!;

    [Test]
    public void A_new_player_is_led_to_the_training_ground_and_into_the_first_dungeon()
    {
        Listen();
        FollowHand("baseCampTab");
        FollowHand("uiTraining");
        var training = Game.Views.FindPopup<UIPopupTraining>()!;
        Assert.That(training.IsOpen());
        FollowHand("levelUpButton");
        Game.Step(3);
        Assert.That(Data.GetOperationRank().GetMaxWeaponLevel(WeaponSubCategory.Point, ItemGrade.A), Is.EqualTo(2));
        training.Close();
        FollowHand("mapTab");
        FollowHand("dungeon");
        Assert.That(Game.Views.FindPopup<UIPopupEnterDungeonNew>()!.IsOpen());
        Game.Views.FindPopup<UIPopupEnterDungeonNew>()!.Close();
        Game.Step(3);
        Assert.That(Blocking.Entity.ActiveSelf, Is.False, "that was all");
    }

    [Test]
    public void Who_does_not_follow_can_go_his_own_way_and_is_led_again_later()
    {
        Listen();
        Game.RunUntil(() => Blocking.IsPointing);
        Game.Runtime.Input.Tap(Engine.Input.Key.Escape);
        Game.Step(6);
        Assert.That((Blocking.Entity.ActiveSelf, Game.Views.HasOpenPopup()), Is.EqualTo((false, false)));
        ComeBackToTheMap();
        Listen();
        FollowHand("baseCampTab");
    }

    [Test]
    public void Who_is_faster_than_the_hand_is_not_held_up()
    {
        Listen();
        Game.RunUntil(() => Blocking.IsPointing);
        Lobby.OpenBaseCampPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyBaseCamp);
        Game.Step(0.1);
        FollowHand("uiTraining");
    }

    [Test]
    public void What_a_side_run_is_about_is_told_before_its_fight_and_not_after()
    {
        const int BigPig = 711;
        Data.Reward();   // ends the first lesson
        Data.StartDungeonRun(BigPig, Data.Tables.FindDungeon(BigPig).StartStage);
        Game.Framework.EnterDungeon();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        var (tutorial, clock) = (Game.Views.FindObject<UITutorial>()!, Game.Views.FindObject<UITimer>()!);
        Game.RunUntil(tutorial.IsTutorialShowing, 20);
        Game.Step(5);
        Assert.That(clock.Entity.ActiveSelf, Is.False, "the fight waits until he has read");
        Listen();
        Game.RunUntil(() => clock.Entity.ActiveSelf, 5);
    }

    [Test]
    public void Whoever_gives_up_during_a_lesson_hears_no_more_of_it_over_the_result()
    {
        const int Treasure = 721;
        const int Swap = 22;
        Data.Reward();
        Data.StartDungeonRun(Treasure, Data.Tables.FindDungeon(Treasure).StartStage);
        Game.Framework.EnterDungeon();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null });
        var tutorial = Game.Views.FindObject<UITutorial>()!;
        Game.RunUntil(tutorial.IsTutorialShowing, 20);
        tutorial.TeachOnce(Swap);
        ((DungeonMode)Game.Mode!).LeaveToResult();
        Game.RunUntil(() => Game.Mode!.GetCurrentPage() is PageDungeonResult);
        Game.Step(0.1);
        Assert.That(tutorial.IsTutorialShowing(), Is.False);
        Assert.That(Data.GetTutorial().IsCompleted(Swap), Is.False, "what was not said yet is told another time");
    }

    [Test]
    public void The_first_medals_lead_to_the_hero_once()
    {
        Game.LearnEverything();
        Data.GetTutorial().Uncomplete(2012);
        Items.AddItem(ItemIds.SilverMedal, 100);
        Items.AddItem(ItemIds.GoldMedal, 100);
        var stars = Data.GetLobby().GetHeroDatas().GetSelected().GetStar();
        ComeBackToTheMap();
        Listen();
        FollowHand("button");
        Assert.That(Game.Views.FindPopup<UIPopupHeroDetail>()!.IsOpen());
        FollowHand("upgradeHeroButton");
        Assert.That(Data.GetLobby().GetHeroDatas().GetSelected().GetStar(), Is.GreaterThan(stars));
        Game.Views.FindPopup<UIPopupHeroDetail>()!.Close();
        Game.Views.FindObject<UILobbyOnboarding>()!.UpgradeHero().Forget();
        Game.Step(3);
        Assert.That(Blocking.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void Whoever_was_led_to_the_camp_sees_there_what_its_new_rank_has_brought()
    {
        const int Relics = 1301;
        var rank = Data.GetOperationRank();
        Game.LearnEverything();
        Data.GetTutorial().Uncomplete(Relics);
        while (!OperationRankUnlockQueries.GetUnlocksOfLevel(Data.Tables, rank.GetLevel() + 1).Any(row => row.Category == OperationRankUnlock.Relic))
            rank.LevelUp();
        var next = Data.Tables.FindOperationRank(rank.GetLevel());
        Data.GetRecord().SetRecord(RecordType.TopDungeon, next.Dungeon);
        Data.GetRecord().SetRecord(RecordType.StarCount, next.Star);
        ComeBackToTheMap();
        FollowHand("baseCampTab");
        var news = Game.Views.FindObject<UIOperationRankLevelUp>()!;
        Game.RunUntil(() => news.Entity.ActiveSelf);
        Game.Step(3);
        news.Close();
        FollowHand("uiRelic");
    }

    [Test]
    public void Whoever_comes_back_to_the_camp_with_his_first_relic_is_shown_where_he_can_wear_it()
    {
        const int Worn = 2013;
        Game.LearnEverything();
        Data.GetTutorial().Uncomplete(Worn);
        AutoPlayer.GrownPlayer.RaiseCamp(10);
        Game.Views.FindObject<UILobbyTabGroup>()!.SetUp();
        ComeBackToTheMap();
        Game.Step(3);   // until the greetings are over
        Lobby.OpenRelicPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyRelic);
        Items.AddItem(Data.Tables.GetRows<RowRelicNew>().First().Id, 1);
        Lobby.OpenBaseCampPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyBaseCamp);
        FollowHand("equipTab");
    }

    [Test]
    public void Each_run_is_followed_by_one_new_thing()
    {
        const int Quests = 2011;
        const int Book = 1701;
        Game.LearnEverything();
        AutoPlayer.GrownPlayer.RaiseCamp(10);
        foreach (var lesson in new[] { Quests, Book })
            Data.GetTutorial().Uncomplete(lesson);
        GoHome();
        FollowHand("UISideMenuQuest");
        Game.Views.CloseAllPopups();
        ComeBackToTheMap();
        Game.Step(4);
        Assert.That((Blocking.IsPointing, Data.GetTutorial().IsCompleted(Book)), Is.EqualTo((false, false)));
        GoHome();
        FollowHand("UISideMenuBeginnerQuest");
    }

    [Test]
    public void The_first_parcel_leads_to_the_shop()
    {
        const int Parcels = 1203;
        Game.LearnEverything();
        AutoPlayer.GrownPlayer.RaiseCamp(6);
        Data.GetTutorial().Uncomplete(Parcels);
        Items.AddItem(ItemIds.Parcel, 1);
        GoHome();
        FollowHand("storeTab");
        FollowHand("UISummonEquipButton");
        Assert.That((Items.GetAmount(ItemIds.Parcel), Items.GetEquipmentItems().Any()), Is.EqualTo((0, true)));
    }

    [Test]
    public void The_mast_waits_for_a_hero_who_can_be_sent()
    {
        const int Mast = 2003;
        Game.LearnEverything();
        Data.GetTutorial().Uncomplete(Mast);
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 4);
        AutoPlayer.GrownPlayer.RaiseCamp(5);
        GoHome();
        Game.Step(4);
        Assert.That(Game.Views.FindObject<UITutorial>()!.IsTutorialShowing(), Is.False);
        Items.AddItem(2, 1);
        ComeBackToTheMap();
        Listen();
        Game.Step(0.1);
        Assert.That(Lobby.WorldMap!.FindProbe(1)!.goHand!.ActiveSelf);
    }

    [TestCase("FailedDungeon", 2)]
    [TestCase("FailedDungeon2", 48, Description = "the second world has no stars")]
    public void Whoever_has_lost_with_all_stars_behind_him_is_shown_once_what_makes_him_stronger(string note, int dungeon)
    {
        Game.LearnEverything();
        var star = Data.GetWorldMap().GetDungeonStar(1);
        star.SetStar1();
        star.SetStar2();
        star.SetStar3();
        Data.GetRecord().SetRecord(RecordType.TopDungeon, dungeon - 1);
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeon);
        Data.GetRecord().SetRecord(RecordType.CurrentWorld, (int)Data.Tables.FindDungeon(dungeon).WorldType);
        AutoPlayer.GrownPlayer.RaiseCamp(dungeon);
        Items.RemoveItem(ItemIds.Scrap, Items.GetAmount(ItemIds.Scrap));
        Items.AddItem(ItemIds.GunTicket, 6);
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        Game.Framework.GotoLobby();   // the lobby opens with the map of that world
        Game.RunUntil(() => Game.Mode is LobbyMode && Lobby.GetCurrentPage() is PageWorldMap && Lobby.Player != null);
        for (var defeat = 1; defeat <= 2; defeat++)
        {
            Game.Step(3);   // until the greetings are over
            Game.Runtime.Settings.SetInt(note, 1);
            ComeBackToTheMap();
            if (defeat == 1)
            {
                Game.RunUntil(() => CloseOffers() && Blocking.IsPointing);
                FollowHand("summonWeapon");
            }
            Game.RunUntil(() => CloseOffers() && Game.Runtime.Settings.GetInt(note) == 0);
            Game.Step(3);
            Assert.That(Blocking.IsPointing, Is.False);
        }
    }

    private bool CloseOffers()
    {
        Game.Views.CloseAllPopups();
        return true;
    }

    private void ComeBackToTheMap()
    {
        const int ShopLesson = 1801;
        Data.GetTutorial().Complete(ShopLesson);
        Lobby.OpenStorePage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyStore);
        Lobby.OpenWorldMapPage();
    }

    private void Listen()
    {
        var tutorial = Game.Views.FindObject<UITutorial>()!;
        Game.RunUntil(tutorial.IsTutorialShowing);
        Assert.That(Blocking.IsPointing, Is.False, "one thing at a time");
        while (tutorial.IsTutorialShowing())
        {
            tutorial.dialogue.OnTap();
            Game.Step(0.1);
        }
    }

    private void FollowHand(string control)
    {
        Game.RunUntil(() => Blocking.IsPointing);
        var shown = Blocking.hand.Parent!;
        Assert.That(shown.Name, Is.EqualTo(control));
        Game.Runtime.Input.Tap((shown.GetInChildren<Control>() ?? throw new InvalidOperationException()).Entity.Get<Element>()!.ScreenBox.Center);
        Game.Step(0.3);
        Assert.That(Blocking.IsPointing && Blocking.hand.Parent == shown, Is.False);
    }
}
