using Game.Play;
using Game.Tests.Start;
using Game.UI.Pages;
using Game.UI.Relics;
using Game.UI.Store;
using Game.UI.Store.Parcels;
using Game.UI.Summons;
using Game.UI.Weapons.Companions;

namespace Game.Tests.Play;

/// <summary>The gun summon, from the ticket to the thing in the bag.</summary>
public sealed class SummonTests
{
    private const int Elite = 5;
    private const int Price = 3;

    private TemporaryFolder folder = null!;
    private LaunchedGame game = null!;

    private static DataBase Data => DataBase.Current;

    private static InventoryDataWrapper Items => Data.GetLobby().GetInventory();

    private LobbyMode Lobby => (LobbyMode)game.Mode!;

    private UIPageSummonWeapon View => game.Views.FindPage<UIPageSummonWeapon>()!;

    [SetUp]
    public void EnterLobby()
    {
        folder = new TemporaryFolder();
        game = new LaunchedGame(folder.Path);
        game.RunUntil(() => game.Mode is DungeonMode { Player: not null });
        game.Framework.GotoLobby();
        game.RunUntil(() => game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap);
        Items.RemoveItem(ItemIds.GunTicket, Items.GetAmount(ItemIds.GunTicket));
        Items.RemoveItem(ItemIds.Cash, Items.GetAmount(ItemIds.Cash));
    }

    [TearDown]
    public void Leave()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Test]
    public void Whatever_is_paid_for_is_given_and_caught_before_the_players_eyes()
    {
        Data.GetTutorial().Complete(1103);
        Lobby.AddItem(ItemIds.GunTicket, Price);
        Lobby.OpenSummonPage();
        game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon { Hero: not null } && View.ready.ActiveInHierarchy);

        var before = CountCompanions();
        View.summonButton.button.Click();
        Assert.That((Items.GetAmount(ItemIds.GunTicket), View.summonButton.Entity.ActiveInHierarchy), Is.EqualTo((0, false)));
        Assert.That(Data.GetRecord().GetRecord(RecordType.SummonWeapon, 0), Is.EqualTo(CountCompanions() - before).And.GreaterThan(0));
        game.RunUntil(() => View.finish.ActiveInHierarchy || View.oneMore.ActiveInHierarchy, atMostSeconds: 20);
        Assert.That(View.summons.Count(cell => cell.Entity.ActiveInHierarchy), Is.InRange(6, 10));
        Assert.That(View.summonLevel.expText.Content, Is.EqualTo("10/250"));

        Assert.That(View.summonButton.ItemId, Is.EqualTo(ItemIds.GunTicket), "he has no gems either");
        View.summonButton.button.Click();
        Assert.That((View.finish.ActiveInHierarchy, View.skipButton.Entity.ActiveInHierarchy), Is.EqualTo((true, false)), "a refused summon changes nothing");

        Lobby.AddItem(ItemIds.Cash, Price * 20);
        View.RefreshSummonButtons();
        View.summonButton.button.Click();
        Assert.That((Items.GetAmount(ItemIds.Cash), View.finish.ActiveInHierarchy), Is.EqualTo((0, false)));
    }

    [Test]
    public void Heroes_come_once_and_are_worth_medals_from_then_on()
    {
        foreach (var row in Data.Tables.GetRows<RowHeroNew>().Where(row => !Items.HasHero(row.Id)))
            Lobby.AddItem(row.Id, 1);
        var cost = SummonLevelQueries.FindSummonLevel(Data.Tables, Elite, 1);
        Items.AddItem(cost.CostItemId, 20 * cost.Cost);
        var silver = Items.GetAmount(ItemIds.SilverMedal);
        for (var i = 0; i < 20; i++)
            Lobby.Summon(Elite, 1, isCash: false, isFree: false);
        Assert.That(Items.GetAmount(cost.CostItemId), Is.EqualTo(0));
        Assert.That(Items.GetHeroItems().Select(hero => hero.GetAmount()), Is.All.EqualTo(1));
        Assert.That(Items.GetAmount(ItemIds.SilverMedal), Is.GreaterThan(silver));
    }

    [Test]
    public void A_companion_gets_a_star_for_exactly_its_price()
    {
        const int Companion = 1102;
        Lobby.AddItem(Companion, 1);
        var (item, cost) = (Items.FindItem(Companion), StarUpgradeCostQueries.FindStarUpgradeCost(Data.Tables, StarType.MovingWeapon, 0));
        Items.RemoveItem(cost.CostItemId1, int.MaxValue);
        Items.RemoveItem(cost.CostItemId2, int.MaxValue);
        Items.AddItem(cost.CostItemId1, cost.Cost1);
        Items.AddItem(cost.CostItemId2, cost.Cost2 - 1);
        var popup = game.Views.FindPopup<UIPopupMovingWeaponUpgrade>()!;
        popup.Open();
        popup.SelectWeapon(item.GetUid());
        popup.Upgrade(item.GetUid());
        Assert.That((item.GetStar(), Items.GetAmount(cost.CostItemId1)), Is.EqualTo((0, cost.Cost1)), "a bit is missing");

        Items.AddItem(cost.CostItemId2, 1);
        popup.SelectWeapon(item.GetUid());
        popup.btnCost.button.Click();
        Assert.That((item.GetStar(), Items.GetAmount(cost.CostItemId1), Items.GetAmount(cost.CostItemId2)), Is.EqualTo((1, 0, 0)));
        Assert.That(UIPopupMovingWeaponUpgrade.CanUpgrade(item.GetUid()), Is.False);
    }

    [Test]
    public void Every_tenth_parcel_holds_an_extra_piece()
    {
        const int Parcel = 9906;
        Items.AddItem(Parcel, 9);
        Lobby.OpenStorePage();
        game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyStore && game.Views.FindPage<UIPageLobbyStore>()!.Entity.ActiveInHierarchy);
        var parcels = game.Views.FindPage<UIPageLobbyStore>()!.uiSummonEquip.Entity.GetInChildren<UISummonEquipButton>()!;
        for (var i = 0; i < 9; i++)
            parcels.button.Click();
        Assert.That((Items.GetAmount(Parcel), Items.GetEquipmentItems().Count(), CountPieces(ItemGrade.A)), Is.EqualTo((0, 27, 0)));

        parcels.button.Click();
        Assert.That(Items.GetEquipmentItems().Count(), Is.EqualTo(27), "he has no gems for another one");
        Lobby.AddItem(ItemIds.Cash, 20);
        parcels.button.Click();
        Assert.That((Items.GetAmount(ItemIds.Cash), Items.GetEquipmentItems().Count(), CountPieces(ItemGrade.A)), Is.EqualTo((0, 31, 1)));
        Assert.That(Data.GetLobby().GetSummon(parcels.summonId).GetExp(), Is.EqualTo(0), "the next ten begin");
    }

    [Test]
    public void A_relic_is_free_every_so_many_hours_and_once_more_for_an_advertisement()
    {
        Data.GetTutorial().Complete(1301);
        Lobby.OpenRelicPage();
        game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyRelic && game.Views.FindPage<UIPageLobbyRelic>()!.Entity.ActiveInHierarchy);
        var (page, wheel) = (game.Views.FindPage<UIPageLobbyRelic>()!, game.Views.FindObject<UIRouletteRelic>()!);
        page.summonFreeRelic.button.Click();
        Assert.That((CountRelics(), wheel.Entity.ActiveInHierarchy), Is.EqualTo((1, true)), "it is his before the wheel stands");
        game.RunUntil(() => !wheel.Entity.ActiveInHierarchy, atMostSeconds: 10);
        Assert.That(page.hasRoot.Entity.GetAllInChildren<UIRelic>().Select(cell => cell.ItemId), Is.EqualTo(Items.GetRelicItems().Select(relic => relic.GetId())));

        page.summonFreeRelic.button.Click();
        game.Views.FindPopup<UIPopupAdConfirm>()!.btnConfirm.Click();
        Assert.That(CountRelics(), Is.EqualTo(2));
        page.summonFreeRelic.button.Click();
        Assert.That((CountRelics(), page.summonFreeRelic.IsAd), Is.EqualTo((2, false)), "now he has to wait");
    }

    private static int CountRelics() => Items.GetRelicItems().Sum(relic => relic.GetAmount());

    private static int CountPieces(ItemGrade grade) =>
        Items.GetEquipmentItems().Count(item => ItemQueries.FindItem(Data.Tables, item.GetId()).ItemGrade == grade);

    private static int CountCompanions() =>
        Items.GetMovingWeaponItems().Concat(Items.GetFixedWeaponItems()).Sum(item => item.GetAmount());
}
