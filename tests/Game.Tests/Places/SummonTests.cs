using Engine.Input;
using Game.Fights.Effects;
using Game.Play;
using Game.Tests.Ads;
using Game.Tests.Play;
using Game.UI.Pages;
using Game.UI.Relics;
using Game.UI.Store.Money;
using Game.UI.Summons;

namespace Game.Tests.Places;

/// <summary>Tests the summon for guns, from the ticket to the gun in the inventory.</summary>
public sealed class SummonTests : LobbyTest
{
    private const int Price = 3;

    private UIPageSummonWeapon View => Game.Views.FindPage<UIPageSummonWeapon>()!;

    [Test]
    public void Whatever_is_paid_for_is_given_and_caught_before_the_players_eyes()
    {
        Data.GetTutorial().Complete(Lesson.Summon);
        Lobby.AddItem(ItemIds.GunTicket, Price);
        Lobby.OpenSummonPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon { Hero: not null } && View.ready.ActiveInHierarchy);

        var before = CountCompanions();
        View.summonButton.button.Click();
        View.HasOneMore = false;   // takes away the extra gun that a lucky player gets
        Assert.That((Items.GetAmount(ItemIds.GunTicket), View.summonButton.Entity.ActiveInHierarchy), Is.EqualTo((0, false)));
        for (var i = 0; i < 2; i++)
        {
            Game.Step(0.5);
            Game.Runtime.Input.Tap(Key.Escape);
        }
        Game.Step(0.1);
        Assert.That((View.skipButton.Entity.ActiveSelf, Game.Views.HasOpenPopup()), Is.EqualTo((false, false)), "Escape hurries it and opens nothing over it");
        Assert.That(Data.GetRecord().GetRecord(RecordType.SummonWeapon, 0), Is.EqualTo(CountCompanions() - before).And.GreaterThan(0));
        Game.RunUntil(() => View.finish.ActiveInHierarchy || View.oneMore.ActiveInHierarchy, atMostSeconds: 20);
        Assert.That(View.summons.Count(cell => cell.Entity.ActiveInHierarchy), Is.InRange(6, 10));
        Assert.That(View.summonLevel.expText.Content, Is.EqualTo("10/250"));

        Assert.That(View.summonButton.ItemId, Is.EqualTo(ItemIds.GunTicket), "he has no gems either");
        View.summonButton.button.Click();
        Assert.That((View.finish.ActiveInHierarchy, View.skipButton.Entity.ActiveInHierarchy), Is.EqualTo((true, false)), "a refused summon changes nothing");

        Lobby.AddItem(ItemIds.Cash, Price * 20);
        View.RefreshSummonButtons();
        View.summonButton.button.Click();
        Assert.That((Items.GetAmount(ItemIds.Cash), View.finish.ActiveInHierarchy), Is.EqualTo((0, false)));
        View.HasOneMore = false;
        Game.RunUntil(() => View.finish.ActiveInHierarchy, atMostSeconds: 20);

        var elite = Data.Tables.FindSummonLevel(SummonIds.Elite, 1);
        Lobby.AddItem(elite.CostItemId, elite.Cost);
        View.summonButtonSS.button.Click();
        Assert.That((Items.GetAmount(elite.CostItemId), View.finish.ActiveInHierarchy), Is.EqualTo((0, false)));
        Game.RunUntil(() => View.finish.ActiveInHierarchy);
        Assert.That(Game.Runtime.Scenes.FindAll<AShell>(), Is.Not.Empty);
        View.closeButton.Click();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        Game.Step(5);
        Assert.That(Game.Runtime.Scenes.FindAll<AShell>(), Is.Empty, "who comes again finds a clean hall");
    }

    [Test]
    public void A_new_gun_has_room_beside_the_plans_that_come_with_it_and_is_marked()
    {
        const int Gun = 2107;
        Assert.That(View.summons, Has.Count.GreaterThan(Data.Tables.GetRows<RowSummon>().Max(row => row.SummonMax)));
        Lobby.AddItem(Gun, 1);
        foreach (var isFirst in new[] { true, false })
        {
            View.Summon(new Drop(Gun, 1, 1, isNew: true), default);
            var cell = View.summons[isFirst ? 0 : 1];
            Assert.That((cell.goNew.ActiveSelf, cell.goLevelUp.ActiveSelf), Is.EqualTo((isFirst, false)), "only the first of them");
        }
    }

    [TestCase(false)]
    [TestCase(true, Description = "also when the game ends before it has come")]
    public void A_lucky_summon_is_followed_by_a_free_one(bool isInterrupted)
    {
        Data.GetTutorial().Complete(Lesson.Summon);
        Lobby.AddItem(ItemIds.GunTicket, 10 * Price);
        Lobby.OpenSummonPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon { Hero: not null } && View.ready.ActiveInHierarchy);
        View.summonButtonX10.button.Click();
        View.HasOneMore = true;
        View.skipButton.Click();
        if (isInterrupted)
        {
            Game.Step(1);
            CutPower();
            Lobby.OpenSummonPage();
        }
        Game.RunUntil(() => View.oneMore.ActiveInHierarchy, atMostSeconds: 20);
        Assert.That(View.summonButton.Entity.ActiveInHierarchy, Is.False);
        Game.RunUntil(() => View.skipButton.Entity.ActiveInHierarchy, atMostSeconds: 20);
        Assert.That((Items.GetAmount(ItemIds.GunTicket), View.x10.ActiveInHierarchy, Data.GetLobby().GetSummon(1).GetExp()), Is.EqualTo((0, true, 200)));
    }

    [Test]
    public void Heroes_come_once_and_are_worth_medals_from_then_on()
    {
        foreach (var row in Data.Tables.GetRows<RowHeroNew>().Where(row => !Items.HasHero(row.Id)))
            Lobby.AddItem(row.Id, 1);
        var cost = Data.Tables.FindSummonLevel(SummonIds.Elite, 1);
        Items.AddItem(cost.CostItemId, 20 * cost.Cost);
        var silver = Items.GetAmount(ItemIds.SilverMedal);
        for (var i = 0; i < 20; i++)
            Lobby.Summon(SummonIds.Elite, 1, isCash: false, isFree: false);
        Assert.That(Items.GetAmount(cost.CostItemId), Is.EqualTo(0));
        Assert.That(Items.GetHeroItems().Select(hero => hero.GetAmount()), Is.All.EqualTo(1));
        Assert.That(Items.GetAmount(ItemIds.SilverMedal), Is.GreaterThan(silver));
    }

    [Test]
    public void A_relic_is_free_every_so_many_hours_and_once_more_for_an_advertisement()
    {
        Data.GetTutorial().Complete(Lesson.Relic);
        Lobby.OpenRelicPage();
        var (page, wheel) = (Game.Views.FindPage<UIPageLobbyRelic>()!, Game.Views.FindObject<UIRouletteRelic>()!);
        WaitFor<PageLobbyRelic>(page);
        page.summonFreeRelic.button.Click();
        Assert.That((CountRelics(), wheel.Entity.ActiveInHierarchy), Is.EqualTo((1, true)), "it is his before the wheel stands");
        Assert.That(wheel.items.Select(field => field.image!.Sprite!.Name), Is.Unique);
        Game.RunUntil(() => !wheel.Entity.ActiveInHierarchy, atMostSeconds: 10);
        Assert.That(page.hasRoot.Entity.GetAllInChildren<UIRelic>().Select(cell => cell.ItemId), Is.EqualTo(Items.GetRelicItems().Select(relic => relic.GetId())));

        var (free, waits) = (Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic), Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).GetAt());
        foreach (var (until, isAd) in new[] { (Data.Now, false), (waits, true) })
        {
            free.SetAt(until);   // the time until the next free summon passes while the page is open
            Game.Step(1.5);
            Assert.That(page.bannerNoAd.Entity.ActiveSelf, Is.EqualTo(isAd));
        }

        Viewer.WaitForOffer(Game);
        page.summonFreeRelic.button.Click();
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        Viewer.Agree(Game);
        Assert.That(CountRelics(), Is.EqualTo(2), "wherever he has gone meanwhile");
        Lobby.OpenRelicPage();
        WaitFor<PageLobbyRelic>(page);
        page.summonFreeRelic.button.Click();
        Assert.That((CountRelics(), page.summonFreeRelic.IsAd), Is.EqualTo((2, false)), "now he has to wait");
    }

    [Test]
    public void What_the_next_level_of_a_relic_costs_may_come_while_the_player_looks_at_it()
    {
        var page = Game.Views.FindPage<UIPageLobbyRelic>()!;
        Lobby.AddItem(Data.Tables.GetRows<RowRelicNew>().First().Id, 100);
        var relic = Items.GetRelicItems().Single();
        var cost = relic.FindNextLevel().CostItemId;
        Items.RemoveItem(cost, Items.GetAmount(cost));
        Lobby.OpenRelicPage();
        WaitFor<PageLobbyRelic>(page);
        foreach (var isPaid in new[] { false, true })
        {
            Items.AddItem(cost, isPaid ? relic.FindNextLevel().Cost : 0);
            Game.Step(0.1);
            Assert.That(page.hasRoot.Entity.GetInChildren<UIRelic>()!.canLevelUp.ActiveSelf, Is.EqualTo(isPaid));
        }
    }

    [Test]
    public void Who_has_neither_keys_nor_gems_is_shown_where_gems_come_from()
    {
        Data.GetTutorial().Complete(Lesson.Relic);
        Lobby.OpenRelicPage();
        var page = Game.Views.FindPage<UIPageLobbyRelic>()!;
        WaitFor<PageLobbyRelic>(page);
        page.summonRelic.button.Click();
        Assert.That((CountRelics(), Game.Views.FindPopup<UIPopupCashIAP>()!.IsOpen()), Is.EqualTo((0, true)));
    }

    [Test]
    public void Relics_can_be_caught_in_a_hall_as_well()
    {
        Lobby.AddItem(ItemIds.CrystalKey, 10);
        Lobby.ChangePage<PageSummonRelic>();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonRelic { Hero: not null, View.ready.ActiveInHierarchy: true });
        var view = Game.Views.FindPage<UIPageSummonRelic>()!;
        view.summonButtonX10.button.Click();
        Assert.That((CountRelics(), Items.GetAmount(ItemIds.CrystalKey), view.closeButton.Entity.ActiveInHierarchy), Is.EqualTo((10, 0, false)));
        Game.RunUntil(() => view.closeButton.Entity.ActiveInHierarchy, atMostSeconds: 20);
        Assert.That(view.summons.Count(cell => cell.Entity.ActiveInHierarchy), Is.EqualTo(1));
        Lobby.AddItem(ItemIds.CrystalKey, 1);
        view.summonButton.button.Click();
        Assert.That((CountRelics(), Items.GetAmount(ItemIds.CrystalKey)), Is.EqualTo((11, 0)));
        Lobby.OpenWorldMapPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
        Assert.That(Game.Views.FindIfThere<UIPageSummonRelic>(), Is.Null, "it goes with its hall");
    }

    private static int CountRelics() => Items.GetRelicItems().Sum(relic => relic.GetAmount());

    private static int CountCompanions() =>
        Items.GetMovingWeaponItems().Concat(Items.GetFixedWeaponItems()).Sum(item => item.GetAmount());
}
