using Engine.Input;
using Engine.UI;
using Game.Play.Purchases;
using Game.Services.Purchases;
using Game.UI.Choices;
using Game.UI.Gear;
using Game.UI.Gear.Panels;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Game.UI.Quest;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Beginner;
using Game.UI.Store;
using Game.UI.Store.Money;
using Game.UI.Store.Packages;
using Game.UI.Store.Vip;

namespace Game.Tests.Play;

/// <summary>Tests when the game itself offers packages: one after another, and each only once.</summary>
public sealed class PackageOfferTests : LobbyTest
{
    private UIPopupPackage Offer => Game.Views.FindPopup<UIPopupPackage>()!;

    private string? Shown => Offer.IsOpen() ? Offer.Entity.GetAllInChildren<UIStorePackageItem>().Single().Pid.Split('.')[^1] : null;

    [Test]
    public void A_visit_to_the_map_brings_one_occasion_and_all_packages_that_are_new()
    {
        Game.LearnEverything();
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip))
            Data.GetOperationRank().LevelUp();
        foreach (var occasion in new[] { RecordType.ShowPackageNewbie, RecordType.ShowPackageEquipA, RecordType.ShowPackageVipSubDungeon })
            Data.GetRecord().SetRecord(occasion, 1);
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 20);
        Data.GetStore().Refresh();
        var shown = Enumerable.Range(0, 4).Select(_ => string.Join(" ", Visit())).ToList();
        Assert.That(shown, Is.EqualTo(["equip1 package1 hero1", "newbie newcomers", "pass", ""]));
    }

    [Test]
    public void No_offer_comes_before_the_door_that_the_player_opens_while_the_guide_pays()
    {
        Game.LearnEverything();
        Data.Reward();   // ends the first run
        Data.GetRecord().SetRecord(RecordType.EnterDungeon, 2);
        Visit();
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 12);
        Data.GetStore().Refresh();
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        Data.GetRecord().AddRecord(RecordType.ClearRoom, 5);
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => Game.Views.FindObject<UIGuideQuestReward>() is { Entity.ActiveInHierarchy: true });
        Lobby.OpenCurrentDungeonEntry();
        Game.Step(5);
        var door = Game.Views.GetTopPopup()!;
        Assert.That(door, Is.InstanceOf<UIPopupEnter>());
        door.Close();
        Game.Step(1);
        Assert.That(Shown, Is.EqualTo("package1"));
    }

    [Test]
    public void Nothing_leads_to_what_only_money_buys_while_nobody_sells_it()
    {
        for (var i = 0; i < 20; i++)
            Data.GetOperationRank().LevelUp();
        Data.GetStore().Refresh();
        var menu = Game.Views.FindPage<UIPageLobbyWorld>()!.sideMenuButtons;
        var (banner, vip) = (Game.Views.FindPage<UIPageLobbyStore>()!.bannerFirstIAP, Game.Views.FindPopup<UIPopupVIP>()!);
        string[] forMoney = [nameof(UISideMenuStoreBank), nameof(UISideMenuNewbie), nameof(UISideMenuFirstIAP)];
        Assert.That((Shown(), ShownBanners()), Is.EqualTo((forMoney.Length, 2)));
        Game.Framework.SetService(new InApp(store: null));
        Assert.That((Shown(), ShownBanners()), Is.EqualTo((0, 0)));

        int Shown()
        {
            menu.SetUp();
            return menu.buttons.Children.Count(entry => entry.ActiveSelf && forMoney.Contains(entry.Name));
        }

        int ShownBanners()
        {
            banner.SetUp();
            vip.SetUp();
            return new[] { banner, vip.bannerFirstIAP }.Count(shown => shown.Entity.ActiveSelf);
        }
    }

    [Test]
    public void No_view_shows_a_price_while_nobody_takes_the_money()
    {
        for (var i = 0; i < 20; i++)
            Data.GetOperationRank().LevelUp();
        Assert.That(FindPrices(), Is.Not.Empty);
        Game.Framework.SetService(new InApp(store: null));
        Lobby.RefreshPurchases();
        Assert.That(FindPrices(), Is.Empty);

        string[] FindPrices()
        {
            var found = new List<string>();
            foreach (var view in Game.Views.FindViews<IShowsPurchases>().OfType<UIObject>())
            {
                view.Open();
                Game.Step(0.1);
                found.AddRange(view.Entity.GetAllInChildren<Text>().Where(text => text.Entity.ActiveInHierarchy && text.Content.Contains('$', StringComparison.Ordinal))
                    .Select(text => $"{view.Entity.Name}: {text.Content}"));
                view.Close();
            }
            return [.. found];
        }
    }

    [Test]
    public void The_book_of_the_first_days_is_followed_by_an_offer_once()
    {
        Game.LearnEverything();
        var book = Game.Views.FindPopup<UIPopupBeginnerQuest>()!;
        for (var i = 0; i < 2; i++)
        {
            book.OpenFor(1);
            Game.Step(1);
            Assert.That(Shown, Is.Null);
            book.Close();
            Game.Step(1);
            Assert.That(Shown, Is.EqualTo(i == 0 ? "newbie" : null));
            Offer.Close();
        }
        Assert.That(Data.GetRecord().GetRecord(RecordType.ShowPackageNewbie, 0), Is.EqualTo(2), "a lost run does not bring it again");
    }

    [Test]
    public void An_offer_whose_moment_has_passed_comes_the_next_time()
    {
        Game.LearnEverything();
        Game.Step(1);
        Runtime.Current.Settings.SetInt("NutPackage", 1);
        var training = Game.Views.FindPopup<UIPopupTraining>()!;
        training.Open();
        training.Close();
        Lobby.OpenGearPage();
        WaitFor<PageLobbyEquip>(Game.Views.FindPage<UIPageLobbyEquipNew>()!);
        Game.Step(1);
        Assert.That(Shown, Is.Null);
        training.Open();
        training.Close();
        Game.Step(1);
        Assert.That(Shown, Is.EqualTo("equip2"));
    }

    [Test]
    public void Whoever_has_trained_all_his_scrap_away_is_offered_more([Values] bool inCamp)
    {
        Game.LearnEverything();
        if (inCamp)
        {
            Lobby.OpenBaseCampPage();
            Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyBaseCamp);
        }
        Game.Step(1);
        Runtime.Current.Settings.SetInt("NutPackage", 1);
        var training = Game.Views.FindPopup<UIPopupTraining>()!;
        for (var i = 0; i < 2; i++)
        {
            training.Open();
            Assert.That(training.nutPackage.Entity.ActiveSelf, Is.EqualTo(i == 1), "from then on it has a button there");
            training.Close();
            Game.Step(1);
            Assert.That(Shown, Is.EqualTo(i == 0 ? "equip2" : null));
            Offer.Close();
        }
    }

    [Test]
    public void Who_hurries_on_with_a_key_buys_nothing()
    {
        Game.LearnEverything();
        Game.Runtime.Input.Tap(Key.Right);
        Game.Step(0.5);
        Offer.OfferNext("com.ambergate.kova.newbie").Forget();
        Game.RunUntil(Offer.IsOpen);
        for (var i = 0; i < 3; i++)
        {
            Game.Step(0.4);
            Game.Runtime.Input.Tap(Key.Enter);
        }
        Game.Step(0.4);
        Assert.That((Game.Views.FindPopup<UIPopupTestStore>()!.IsOpen(), Items.GetAmount(ItemIds.GunTicket)), Is.EqualTo((false, 0)));
    }

    [Test]
    public void The_first_companion_is_followed_by_an_offer_for_the_hero()
    {
        const int Companion = 1102;
        Lobby.AddItem(Companion, 1);
        Lobby.OpenGearPage();
        var page = Game.Views.FindPage<UIPageLobbyEquipNew>()!;
        WaitFor<PageLobbyEquip>(page);
        page.ItemInfoTop.ShowPanel(ItemPanelType.MovingWeapon)!.SetUpByUid(Items.FindItem(Companion).GetUid());
        page.ItemInfoTop.Entity.GetInChildren<UIItemPanelMovingWeapon>()!.btnEquip.Click();
        Game.Step(1);
        Assert.That(Shown, Is.Null, "first he looks at what he has got");
        Game.Views.FindPopup<UIPopupRewardPistol>()!.Close();
        Assert.That(Data.GetStore().GetStoreIAP().FindItem(ProductIds.ArmourPackage).IsAvailable(), "also for a player who leaves the page at once");
        Game.Step(1);
        Assert.That(Shown, Is.EqualTo("equip1"));
    }

    [Test]
    public void An_offer_for_armour_waits_on_the_gear_page_until_it_is_bought()
    {
        Game.LearnEverything();
        Data.GetStore().RegiestPackage("com.ambergate.kova.equip1");
        Lobby.OpenGearPage();
        var page = Game.Views.FindPage<UIPageLobbyEquipNew>()!;
        WaitFor<PageLobbyEquip>(page);
        Game.Step(1);
        Assert.That(page.bubbleEquipPackage.Entity.ActiveInHierarchy);
        Game.Tap(page.bubbleEquipPackage.button);
        Game.Step(0.5);
        var card = Game.Views.FindPopup<UIPopupEquipPackage>()!.Entity.GetAllInChildren<UIStorePackageItem>().Single();
        Game.Tap(card.uiCostButton);
        Game.Step(0.5);
        Game.Tap(Game.Views.FindPopup<UIPopupSelectReward>()!.selectItem);
        Game.Tap(card.uiCostButton);
        Game.Step(0.5);
        Game.Tap(Game.Views.FindPopup<UIPopupTestStore>()!.btnBuy);
        Game.RunUntil(() => !Game.Views.FindPopup<UIPopupEquipPackage>()!.IsOpen());
        Game.Step(1);
        Assert.That(page.bubbleEquipPackage.Entity.ActiveSelf, Is.False);
    }

    private List<string> Visit()
    {
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        Game.Step(2);
        var shown = new List<string>();
        while (Game.Views.GetTopPopup() is { } popup)
        {
            if (popup is not UIPopupDailyAttendance)
                shown.Add(Shown ?? (popup is UIPopupNewbie ? "newcomers" : "pass"));
            popup.Close();
            Game.Step(1);
        }
        return shown;
    }
}
