using Game.Play;
using Game.Services.Purchases;
using Game.UI.Choices;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Store;
using Game.UI.Store.Money;
using Game.UI.Store.Packages;

namespace Game.Tests.Play;

/// <summary>Tests the packages of the shop, and the free one.</summary>
public sealed class PackageTests : LobbyTest
{
    private const double Day = 24 * 3600;

    [Test]
    public void Packages_come_back_each_day_week_and_month()
    {
        var popup = Game.Views.FindPopup<UIPopupRepeatPackage>()!;
        var panels = popup.Entity.GetAllInChildren<UIPanelRepeatPackage>(includeInactive: true).ToList();
        var tabs = popup.Entity.GetAllInChildren<UIRepeatPackageTab>(includeInactive: true).ToList();
        Game.Runtime.Clock.TurnCalendar(new DateTime(2026, 1, 5, 12, 0, 0) - Data.Now);   // sets the date, because it would differ between time zones
        popup.Open();
        popup.packageReward.rewards[0].button.Click();
        Assert.That(Game.Views.FindObject<UIItemBubble>()!.Entity.ActiveSelf, "a gift tells what it is, long before the player gets it");
        for (var day = new DateTime(2026, 1, 5); day <= new DateTime(2026, 2, 4); day = day.AddDays(1))
        {
            Assert.That(Data.Now.Date, Is.EqualTo(day));
            for (var i = 0; i < tabs.Count; i++)
            {
                tabs[i].Select();
                Game.Step(0.1);
                Take(panels[i]);
                Take(panels[i]);
            }
            Game.Runtime.RunFrame(Day);
        }
        string[] products = ["daily1", "weekly1", "monthly1"];
        var bought = products.Select(product => Count($"com.ambergate.kova.{product}"));
        Assert.That(bought, Is.EqualTo([31, 5, 2]));
        Assert.That(Items.GetEquipmentItems().Count(item => item.GetId() == 5203), Is.EqualTo(5 * 2), "what was chosen each week");
        const int Free = 31, Daily = 31 * 3, Weekly = 5 * 10, Monthly = 2 * 30, First = 10, Thanks = 2 * 5;
        Assert.That(Items.GetAmount(ItemIds.GunTicket), Is.EqualTo(Free + Daily + Weekly + Monthly + First + Thanks));
    }

    [Test]
    public void A_package_is_sold_once_with_what_the_player_has_chosen()
    {
        const string Hero = "com.ambergate.kova.hero1";
        var popup = Game.Views.FindPopup<UIPopupPackage>()!;
        Assert.That(popup.SetUp(Hero), Is.False, "he has not come so far");
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 20);
        Assert.That(popup.SetUp(Hero));
        var card = popup.Entity.GetAllInChildren<UIStorePackageItem>().Single();
        card.uiCostButton.button.Click();
        Assert.That(Game.Views.FindPopup<UIPopupTestStore>()!.IsOpen(), Is.False, "nothing is chosen yet");
        Choose(1);
        card.uiCostButton.button.Click();
        Game.Views.FindPopup<UIPopupTestStore>()!.btnBuy.Click();
        Game.RunUntil(() => !popup.IsOpen());
        Assert.That((Items.HasHero(8), popup.SetUp(Hero)), Is.EqualTo((true, false)));
    }

    [Test]
    public void Whoever_joins_the_player_before_he_is_paid_for_is_worth_medals()
    {
        const string Hero = "com.ambergate.kova.hero1";
        const int Chosen = 8;
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 20);
        var popup = Game.Views.FindPopup<UIPopupPackage>()!;
        popup.SetUp(Hero);
        var card = popup.Entity.GetAllInChildren<UIStorePackageItem>().Single();
        card.uiCostButton.button.Click();
        Choose(1);
        card.uiCostButton.button.Click();
        Game.Views.FindPopup<UIPopupTestStore>()!.btnLater.Click();
        Lobby.AddItem(Chosen, 1);
        Game.Step(0.1);
        var medals = Items.GetAmount(ItemIds.GoldMedal);
        popup.SetUp(Hero);
        Assert.That(card.Entity.GetInChildren<UIStorePackageSelectableItemReward>()!.IsChoiceMissing, "for another one he would have to choose");
        Game.Step(30);
        Assert.That((Data.GetStore().GetStoreIAP().FindItem(Hero).IsNeverBought(), Items.GetAmount(ItemIds.GoldMedal) > medals), Is.EqualTo((false, true)));
    }

    [Test]
    public void Who_is_paid_for_in_the_middle_of_a_run_joins_the_player_there()
    {
        const int Diver = 7;
        Game.Framework.GetService<InApp>()!.Purchase("com.ambergate.kova.hero2");
        Game.Views.FindPopup<UIPopupTestStore>()!.btnLater.Click();
        Lobby.EnterDungeon(1);
        Game.RunUntil(() => Items.HasHero(Diver));
        Assert.That(Game.IsIn<DungeonMode>());
        Assert.That(Game.Runtime.Scenes.Find<UIToastMessage>()!.messageText.Content, Is.EqualTo(RowText.GetText("Restored")), "nothing else may cover the fight");
    }

    [Test]
    public void Whatever_is_paid_for_at_once_is_seen_and_what_brings_nothing_yet_is_told()
    {
        foreach (var pid in new[] { "cash1", "vip1", "pass1" })
        {
            Game.Framework.GetService<InApp>()!.Purchase($"com.ambergate.kova.{pid}");
            Game.Views.FindPopup<UIPopupTestStore>()!.btnLater.Click();
            Game.Runtime.RunFrame(0.01);
        }
        Game.Runtime.RunFrame(60);
        Game.Step(0.1);
        Assert.That(Game.Runtime.Scenes.Find<UIToastMessage>()!.messageText.Content, Is.EqualTo(RowText.GetText("Restored")));
        Game.Step(3);
        var shown = Game.Views.FindObject<UIIAPReward>()!.itemRoot.GetAllInChildren<UIItem>().Select(item => item.amountText.Content);
        Assert.That(shown, Is.EqualTo(["10", "5", "5", "230"]), "the gifts of the first time, and all gems");
    }

    [Test]
    public void What_is_paid_for_later_comes_later()
    {
        const string Gems = "com.ambergate.kova.cash1";
        var (store, failures) = (Game.Views.FindPopup<UIPopupTestStore>()!, 0);
        var shop = Game.Framework.GetService<InApp>()!;
        shop.Failed += () => failures++;
        shop.Purchase(Gems);
        store.btnFail.Click();
        Game.Step(1);
        Assert.That((failures, shop.Purchase(Gems)), Is.EqualTo((1, true)));
        store.btnLater.Click();
        Game.Step(10);
        shop.Purchase(Gems);
        Game.Step(0.1);
        Assert.That((failures, store.IsOpen(), Items.GetAmount(ItemIds.Cash)), Is.EqualTo((2, false, 0)), "it is ordered already");
        Game.Step(15);
        Assert.That(Items.GetAmount(ItemIds.Cash), Is.EqualTo(200), "with the bonus of the first time");
        Assert.That(shop.GetPriceText(Gems), Is.EqualTo("$1.00"));
    }

    [Test]
    public void A_limited_offer_ends_for_good()
    {
        const string Armour = "com.ambergate.kova.equip1";
        var popup = Game.Views.FindPopup<UIPopupPackage>()!;
        Assert.That(popup.SetUp(Armour));
        Game.Runtime.RunFrame(2 * Day);
        Assert.That(popup.SetUp(Armour));
        Game.Runtime.RunFrame(Day + 1);
        Game.Step(0.1);
        Assert.That((popup.IsOpen(), popup.SetUp(Armour)), Is.EqualTo((false, false)), "also for whoever still looks at it");
    }

    [Test]
    public void Limited_offers_make_room_for_the_payment()
    {
        const string Armour = "com.ambergate.kova.equip1";
        Data.GetStore().RegiestPackage(Armour);
        var popup = Game.Views.FindPopup<UIPopupEquipPackage>()!;
        popup.Open();
        var card = popup.Entity.GetAllInChildren<UIStorePackageItem>().Single();
        card.uiCostButton.button.Click();
        Assert.That(popup.IsOpen(), "there is something to choose first");
        Choose(1);
        card.uiCostButton.button.Click();
        Assert.That((popup.IsOpen(), Game.Views.FindPopup<UIPopupTestStore>()!.IsOpen()), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_shelf_of_packages_is_there_while_one_of_them_can_be_had()
    {
        var shelf = new Entity("Shelf");
        var card = Game.Runtime.Layouts.Build<UIStorePackageItem>();
        card.pid = "com.ambergate.kova.hero1";
        card.Entity.SetParent(shelf);
        var packages = shelf.Add(new UIStorePackage());
        Game.Runtime.Scenes.Persistent.Add(shelf);
        Data.GetStore().RegiestPackage(card.pid);
        packages.SetUp();
        Assert.That(shelf.ActiveSelf, Is.False);
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 20);
        packages.SetUp();
        Assert.That(card.Entity.ActiveInHierarchy);
    }

    private static int Count(string pid) => Data.GetStore().GetStoreIAP().FindItem(pid).ResetPeriodBuyCount();

    private void Choose(int place)
    {
        var choice = Game.Views.FindPopup<UIPopupSelectReward>()!;
        Game.Step(0.1);
        choice.Entity.GetAllInChildren<UISelectItem>().ElementAt(place).Select();
        choice.selectItem.Click();
    }

    // Takes everything that the panel gives away, and buys the rest.
    private void Take(UIPanelRepeatPackage panel)
    {
        panel.ads?.button.Click();
        foreach (var card in panel.Entity.GetAllInChildren<UIStoreRepeatPackageItem>())
        {
            if (card.soldOut.Entity.ActiveSelf)
                continue;
            card.uiCostButton.button.Click();
            if (Game.Views.FindPopup<UIPopupSelectReward>()!.IsOpen())
            {
                Choose(1);
                card.uiCostButton.button.Click();
            }
            Game.Views.FindPopup<UIPopupTestStore>()!.btnBuy.Click();
            Game.RunUntil(() => card.soldOut.Entity.ActiveSelf);
        }
    }
}
