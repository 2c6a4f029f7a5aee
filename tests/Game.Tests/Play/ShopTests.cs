using System.Numerics;
using Engine.UI;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Gear;
using Game.UI.Gear.Companions;
using Game.UI.Gear.Heroes;
using Game.UI.Pages;
using Game.UI.Store;
using Game.UI.Store.Bargains;
using Game.UI.Store.Funds;
using Game.UI.Store.Gems;
using Game.UI.Store.Money;
using Game.UI.Store.Parcels;
using Game.UI.Summons;
using Game.UI.Weapons;

namespace Game.Tests.Play;

/// <summary>Tests everything for which the player can pay in the lobby.</summary>
public sealed class ShopTests : LobbyTest
{
    [Test]
    public void Every_tenth_parcel_holds_an_extra_piece()
    {
        Items.AddItem(ItemIds.Parcel, 9);
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var parcels = Game.Views.FindPage<UIPageLobbyStore>()!.uiSummonEquip.Entity.GetInChildren<UISummonEquipButton>()!;
        for (var i = 0; i < 9; i++)
            parcels.button.Click();
        Assert.That((Items.GetAmount(ItemIds.Parcel), Items.GetEquipmentItems().Count(), CountPieces(ItemGrade.A)), Is.EqualTo((0, 27, 0)));

        parcels.button.Click();
        Assert.That(Items.GetEquipmentItems().Count(), Is.EqualTo(27), "he has no gems for another one");
        Lobby.AddItem(ItemIds.Cash, 20);
        parcels.button.Click();
        Assert.That((Items.GetAmount(ItemIds.Cash), Items.GetEquipmentItems().Count(), CountPieces(ItemGrade.A)), Is.EqualTo((0, 31, 1)));
        Assert.That(Data.GetLobby().GetSummon(parcels.summonId).GetExp(), Is.EqualTo(0), "the next ten begin");
    }

    [Test]
    public void A_parcel_for_an_advertisement_comes_once_a_day()
    {
        Data.GetStore().GetStoreVIP().SetLifeTimeAdFree(true);   // without advertisements to watch, nothing else would stop the player from pressing again
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var parcels = Game.Views.FindPage<UIPageLobbyStore>()!.uiSummonEquip.Entity.GetInChildren<UISummonEquipButton>()!;
        for (var day = 1; day <= 2; day++)
        {
            parcels.adsButton.button.Click();
            parcels.adsButton.button.Click();
            Assert.That(Items.GetEquipmentItems().Count(), Is.EqualTo(3 * day));
            Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(1));
            Game.Step(1);
        }
    }

    [Test]
    public void The_shop_opens_at_the_goods_of_the_day_and_from_then_on_at_the_parcels_that_wait()
    {
        Items.AddItem(ItemIds.Parcel, 1);
        var page = Game.Views.FindPage<UIPageLobbyStore>()!;
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(page);
        Assert.That((Sees(page.uiStoreRandom), Sees(page.uiSummonEquip)), Is.EqualTo((true, false)));
        page.uiStoreRandom.Entity.GetAllInChildren<UIStoreRandomItem>().First(item => item.redDot.ActiveSelf).uiCostButton.button.Click();
        Game.Step(1);
        Assert.That(Sees(page.uiSummonEquip));

        bool Sees(UIObject section) => page.rtContents.Entity.GetInParents<ScrollView>()!.Viewport.ScreenBox.Contains(section.Entity.Get<Element>()!.ScreenBox.Center);
    }

    [Test]
    public void Gems_that_were_bought_are_spent_first()
    {
        var popup = Game.Views.FindPopup<UIPopupPayedCash>()!;
        Items.RemoveItem(ItemIds.Cash, Items.GetAmount(ItemIds.Cash));
        Lobby.AddItem(ItemIds.Cash, 100);
        Data.GetRecord().SetRecord(RecordType.PayedCash, 30);
        foreach (var (price, expected) in new[] { (0, (30, 70)), (20, (10, 70)), (50, (0, 30)) })
        {
            Lobby.UseItem(ItemIds.Cash, price);
            popup.Open();
            Assert.That((popup.payedCash.Content, popup.freeCash.Content), Is.EqualTo(($"{expected.Item1}", $"{expected.Item2}")));
            popup.Close();
        }

        popup.Open();
        Data.GetRecord().SetRecord(RecordType.PayedCash, 25);
        Lobby.RefreshPurchases();
        Assert.That(popup.payedCash.Content, Is.EqualTo("25"), "gems that are paid for late arrive while it is open");
    }

    [Test]
    public void A_companion_gets_a_star_for_exactly_its_price()
    {
        const int Companion = 1102;
        Lobby.AddItem(Companion, 1);
        var (item, cost) = (Items.FindItem(Companion), Data.Tables.FindStarUpgradeCost(StarType.MovingWeapon, 0));
        Items.RemoveItem(cost.CostItemId1, int.MaxValue);
        Items.RemoveItem(cost.CostItemId2, int.MaxValue);
        Items.AddItem(cost.CostItemId1, cost.Cost1);
        Items.AddItem(cost.CostItemId2, cost.Cost2 - 1);
        var popup = Game.Views.FindPopup<UIPopupMovingWeaponUpgrade>()!;
        popup.Open();
        popup.SelectWeapon(item.GetUid());
        popup.Upgrade(item.GetUid());
        Assert.That((item.GetStar(), Items.GetAmount(cost.CostItemId1), IsGolden()), Is.EqualTo((0, cost.Cost1, false)), "a bit is missing");

        Items.AddItem(cost.CostItemId2, 1);
        var damageUp = Items.GetTotalDamageUp();
        popup.SelectWeapon(item.GetUid());
        Assert.That(IsGolden());
        popup.btnCost.button.Click();
        Assert.That(Items.GetTotalDamageUp(), Is.GreaterThan(damageUp), "all guns gain by it");
        Assert.That((item.GetStar(), Items.GetAmount(cost.CostItemId1), Items.GetAmount(cost.CostItemId2)), Is.EqualTo((1, 0, 0)));
        Assert.That(item.CanStarUp(), Is.False);

        bool IsGolden() => popup.btnCost.button.Entity.Get<Image>()!.Sprite!.Name == "ui/button-gold";
    }

    [Test]
    public void Gems_buy_what_the_shop_sells_and_what_is_missing()
    {
        var row = Data.Tables.GetRows<RowStoreCashItem>().First(row => row.ItemId == ItemIds.GunTicket);
        Lobby.AddItem(ItemIds.Cash, row.Cost);
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var card = Game.Views.FindPage<UIPageLobbyStore>()!.Entity.GetAllInChildren<UIStoreCashItem>().First(card => card.nameText.Content == RowText.GetText("ItemName_9902"));
        for (var i = 0; i < 2; i++)
        {
            card.uiCostButton.button.Click();
            Game.Views.FindPopup<UIPopupBuy>()!.button_ok.button.Click();
        }
        Assert.That((Items.GetAmount(ItemIds.Cash), Items.GetAmount(ItemIds.GunTicket)), Is.EqualTo((0, row.Amount)), "the second one is too dear");

        var (isBought, scrap) = (false, Items.GetAmount(ItemIds.Scrap));
        var exchange = Game.Views.FindPopup<UIPopupCashExchange>()!;
        exchange.Open();
        exchange.SetUp(ItemIds.Scrap, 50, () => isBought = true);
        exchange.buyButton.Click();
        Assert.That((isBought, exchange.costText.Content), Is.EqualTo((false, "<color=red>2</color>")));
        Lobby.AddItem(ItemIds.Cash, 2);
        exchange.buyButton.Click();
        Assert.That((isBought, Items.GetAmount(ItemIds.Scrap) - scrap, Items.GetAmount(ItemIds.Cash)), Is.EqualTo((true, 50, 0)), "it is worth 2.5 gems, and 2 are asked");
    }

    /// <summary>A player who lacks a single coin keeps what he has and gets nothing. One who has just enough has nothing left.</summary>
    [Test]
    public void Everything_is_sold_for_exactly_its_price()
    {
        var prices = ListDeals().Select(deal => Measure(deal.Close)).ToList();
        var forSale = Data.Tables.GetRows<RowHeroNew>().First(row => row.CashCost > 0 && !Items.HasHero(row.Id)).Id;
        Assert.That(new Action[] { () => Lobby.BuyRelicSlot(4), () => Lobby.BuyHero(forSale) }.Select(Measure), Is.All.Not.Empty, "whoever sells these has looked into the purse himself");
        Leave();
        EnterLobby();   // the second round costs the same
        foreach (var ((name, close), price) in ListDeals().Zip(prices))
        {
            Assert.That(price, Is.Not.Empty, name);
            foreach (var lacking in price.Keys)
            {
                foreach (var (money, amount) in price)
                    Hold(money, money == lacking ? amount - 1 : amount);
                var before = Belongings.Count();
                close();
                Assert.That(Belongings.Count(), Is.EquivalentTo(before), $"{name} without enough of {lacking}");
            }
            foreach (var (money, amount) in price)
                Hold(money, amount);
            var spent = Data.GetRecord().GetRecord(RecordType.SpendCash, 0);
            close();
            Assert.That(price.Keys.Select(Items.GetAmount), Is.All.Zero, name);
            Assert.That(Data.GetRecord().GetRecord(RecordType.SpendCash, 0) - spent, Is.EqualTo(price.GetValueOrDefault(ItemIds.Cash)), $"{name}: only gems count as such");
        }

        static void Hold(int item, int amount)
        {
            Items.RemoveItem(item, int.MaxValue);
            Items.AddItem(item, amount);
        }

        Dictionary<int, int> Measure(Action close)
        {
            foreach (var money in Data.Tables.GetRows<RowItem>().Where(row => row.ItemType == ItemType.Currency))
                Hold(money.Id, 1000000);
            var before = Items.GetItemsInIdOrder().ToDictionary(item => item.GetUid(), item => (Id: item.GetId(), Amount: item.GetAmount()));
            close();
            return before.Values.Select(item => (item.Id, Price: item.Amount - Items.GetAmount(item.Id))).Where(item => item.Price > 0).ToDictionary();
        }
    }

    private IEnumerable<(string Name, Action Close)> ListDeals()
    {
        const int Companion = 1101;
        var relic = Data.Tables.FindRow<RowRelicNew>(_ => true).Id;
        Items.AddItem(relic, 100);
        Items.AddItem(Companion, 1);
        var dear = Enumerable.Range(0, 6).First(offer => Data.Tables.FindStoreRandomItem(Data.GetStore().GetStoreRandom().GetItem(offer).GetId()).Cost > 0);
        yield return ("the shop", () => Lobby.BuyCashStoreItem(Data.Tables.FindRow<RowStoreCashItem>(row => row.Cost > 0).Id));
        yield return ("a bargain", () => Lobby.BuyRandomStoreItem(dear, noCost: false));
        yield return ("for the road", () => Lobby.BuyStartItem(slot: 0, index: 0));
        yield return ("a star for a hero", () => Lobby.UpgradeHero(Data.SelectedHero));
        yield return ("a star for a companion", () => Lobby.UpgradeMovingWeapon(Items.FindItem(Companion)));
        yield return ("a relic's level", () => Lobby.LevelUpRelic(relic));
        yield return ("training", () => Lobby.TrainWeapon(WeaponSubCategory.Point, ItemGrade.A));
        foreach (var summon in Data.Tables.GetRows<RowSummon>().Select(row => row.Id).Distinct())
        {
            yield return ($"summon {summon}", () => Lobby.Summon(summon, multiply: 1, isCash: false, isFree: false));
            yield return ($"summon {summon} for gems", () => Lobby.Summon(summon, multiply: 10, isCash: true, isFree: false));
        }
    }

    [Test]
    public void What_grows_counts_for_the_quests()
    {
        var (relic, gun) = (Data.Tables.FindRow<RowRelicNew>(_ => true).Id, WeaponNewQueries.GetWeaponsByCategoryGrade(Data.Tables, WeaponCategory.Fixed, ItemGrade.A).First());
        foreach (var money in Data.Tables.GetRows<RowItem>().Where(row => row.ItemType == ItemType.Currency))
            Items.AddItem(money.Id, 1000000);
        Items.AddItem(relic, 100);
        Lobby.AddItem(gun.Id, 1);
        while (Data.GetOperationRank().WeaponLevelCap < 2)
            Data.GetOperationRank().LevelUp();
        Assert.That((Lobby.LevelUpRelic(relic), Lobby.TrainWeapon(gun.SubCategory, gun.Grade)), Is.EqualTo((true, true)));
        Assert.That((Data.GetRecord().GetRecord(RecordType.LevelUpRelic, 0), Data.GetRecord().GetRecord(RecordType.LevelUpWeapon, 0)), Is.EqualTo((1, 1)));
    }

    [Test]
    public void Another_hero_stands_where_the_last_one_stood()
    {
        var place = Lobby.Player!.Transform.Position = new Vector3(3, 4, 0);
        var changes = Task.WhenAll(Lobby.ChangePlayer(2), Lobby.ChangePlayer(3));
        Game.Runtime.Run(changes);
        Assert.That((Lobby.Player!.GetHeroId(), Data.SelectedHero, Lobby.Player.Transform.Position), Is.EqualTo((3, 3, place)));
        Assert.That(Game.Runtime.Scenes.FindAll<APlayer>(), Has.Count.EqualTo(1));
    }

    [Test]
    public void Prices_and_what_pays_follow_the_purse()
    {
        Lobby.AddItem(ItemIds.Cash, 1000);
        Lobby.OpenSummonPage();
        var page = Game.Views.FindPage<UIPageSummonWeapon>()!;
        WaitFor<PageSummonWeapon>(page);
        Assert.That(page.summonButton.ItemId, Is.EqualTo(ItemIds.Cash));
        var fund = Game.Views.FindPopup<UIPopupFundSummonWeaponLevel>()!;
        fund.Open();
        Lobby.AddItem(ItemIds.GunTicket, 5);   // as if the player had claimed tickets in the fund
        fund.Close();
        Game.Step(0.05);
        Assert.That(page.summonButton.ItemId, Is.EqualTo(ItemIds.GunTicket), "tickets pay before gems do");

        var question = Game.Views.FindPopup<UIPopupBuy>()!.SetUp(ItemIds.Scrap, 1, ItemIds.Cash, 1001, null, null);
        Assert.That(question.button_ok.button.LooksDisabled);
        Lobby.AddItem(ItemIds.Cash, 1);
        Assert.That(question.button_ok.button.LooksDisabled, Is.False);
    }

    [Test]
    public void A_hero_gets_a_star_before_anybody_has_looked_at_the_gear()
    {
        var cost = Data.Tables.FindStarUpgradeCost(StarType.Hero, 0);
        Items.AddItem(cost.CostItemId1, cost.Cost1);
        Items.AddItem(cost.CostItemId2, cost.Cost2);
        var popup = Game.Views.FindPopup<UIPopupHeroDetail>()!;
        popup.Open();
        popup.panelHeroStar.upgradeHeroButton.button.Click();
        Game.Views.FindObject<UIUpgradeHeroResult>()!.Close();
        Assert.That(Data.GetLobby().GetHeroDatas().GetSelected().GetStar(), Is.EqualTo(1));
    }

    [Test]
    public void Who_lacks_two_things_can_buy_one_after_the_other()
    {
        Lobby.AddItem(ItemIds.Cash, 10000);
        Items.AddItem(1101, 1);
        var companion = Items.FindItem(1101);
        var popup = Game.Views.FindPopup<UIPopupMovingWeaponUpgrade>()!;
        popup.Open();
        popup.SelectWeapon(companion.GetUid());
        popup.btnCost.button.Click();
        var exchange = Game.Views.FindPopup<UIPopupCashExchange>()!;
        exchange.buyButton.Click();
        exchange.buyButton.Click();
        Assert.That((companion.GetStar(), exchange.IsOpen()), Is.EqualTo((1, false)));
    }

    [TestCase(1, false, true)]
    [TestCase(5, true, false)]
    [TestCase(6, false, false, Description = "whom he does not have")]
    public void The_details_of_a_hero_tell_whether_he_is_there(int hero, bool isThere, bool isSelected)
    {
        Items.AddItem(5, 1);
        var popup = Game.Views.FindPopup<UIPopupHero>()!;
        popup.OpenFor(Items.FindPictured(hero));
        Assert.That((popup.itemPanel.goHas.ActiveInHierarchy, popup.itemPanel.goEquip.ActiveInHierarchy), Is.EqualTo((isThere, isSelected)));
        Assert.That(popup.itemPanel.txtHas.Content, Is.EqualTo(RowText.GetText("UI_Yours")));
    }

    [Test]
    public void A_hero_can_be_looked_at_while_the_shop_says_thanks()
    {
        var thanks = Game.Views.FindObject<UIIAPReward>()!;
        thanks.SetUp([new Drop(5, 1, 1, isNew: false)]);
        Game.Step(1);
        var middle = thanks.itemRoot.Children.Single(item => item.ActiveSelf).Get<Element>()!.ScreenBox.Center;
        Game.Runtime.Input.Tap(middle);
        Game.Step(1);
        Assert.That(Game.Views.FindPopup<UIPopupHero>()!.IsOpen());
        Assert.That(Game.Runtime.Interface.FindAt(middle)?.GetInParents<UIIAPReward>(), Is.Null, "what lies above it");
    }

    [Test]
    public void A_gun_rises_on_the_wheel_that_its_owner_has_earned()
    {
        var popup = Game.Runtime.Layouts.Build<UIPopupGradeUpWeapon>();
        Game.Runtime.Scenes.Persistent.Add(popup.Entity);
        var completed = 0;
        popup.OnComplete += () => completed++;
        popup.conditions[0].greaterThenEqual = 5;
        popup.Open();
        popup.SetUp(2101, result: 1, condition: 4);
        Game.Step(8);
        Assert.That((completed, popup.conditions[0].roulette.Entity.ActiveSelf), Is.EqualTo((0, false)), "too little for any wheel");
        popup.SetUp(2101, result: 1, condition: 5);
        Game.Step(8);
        Assert.That((completed, popup.IsOpen()), Is.EqualTo((1, false)));
    }

    private static int CountPieces(ItemGrade grade) =>
        Items.GetEquipmentItems().Count(item => Data.Tables.FindItem(item.GetId()).ItemGrade == grade);
}
