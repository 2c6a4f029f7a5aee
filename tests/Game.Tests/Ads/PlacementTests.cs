/*
 * Checks the lobby's advertisement buttons by one scheme, whatever they give. A placement is a
 * public method that brings the lobby to where the next press needs an advertisement, then returns
 * two delegates: one presses, the other measures what was earned. Prepare finds that method by the
 * name in the test case, and the tests compare the measure before the press with the one after
 * Viewer has dealt with the film. A new placement needs such a method and its name in the list.
 */
using Game.Tests.Play;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Camp.Fortune;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Idle;
using Game.UI.Pages;
using Game.UI.Relics;
using Game.UI.Store;
using Game.UI.Store.Bargains;
using Game.UI.Store.Funds;
using Game.UI.Store.Parcels;
using Game.UI.Store.Pass;
using Game.UI.Store.Tracks;
using Game.UI.Store.Vip;
using Sdk.Ads.House;

namespace Game.Tests.Ads;

/// <summary>Tries every button of the lobby that offers an advertisement, with a good network and with a bad one.</summary>
public sealed class PlacementTests : LobbyTest
{
    private static readonly string[] placements =
        [nameof(FreeItem), nameof(Bargain), nameof(OtherBargains), nameof(Parcel), nameof(FundStep), nameof(PassStep), nameof(SideRun), nameof(Relic), nameof(IdleCamp), nameof(HeroPoints), nameof(Wheel)];

    private UIPageLobbyStore Store => Game.Views.FindPage<UIPageLobbyStore>()!;

    [Test]
    public void A_placement_pays_for_what_was_seen_and_for_nothing_else([ValueSource(nameof(placements))] string placement)
    {
        var (press, measure) = Prepare(placement);
        // The failing attempts come first because a paid one can use up the offer, as with the
        // card in Bargain, which is then sold out. That the last attempt still pays shows that
        // failures leave the offer open.
        Assert.That(Try(isPatient: false), Is.False, "he has left");
        Assert.That(Try(mood: HouseMood.Empty), Is.False, "there was nothing to see");
        Assert.That(Try(HouseFault.StaysSilent), Is.False);
        Assert.That(Try(HouseFault.ClosesEarly), Is.False);
        Assert.That(Try(HouseFault.RewardsLate));

        bool Try(HouseFault fault = HouseFault.None, HouseMood mood = HouseMood.Full, bool isPatient = true)
        {
            Viewer.WaitForOffer(Game);
            (Viewer.Network.Mood, Viewer.Network.NextFault) = (mood, fault);
            // WaitForOffer returns once an advertisement is ready, so an empty mood alone would
            // come too late; what is loaded has to go as well.
            if (mood == HouseMood.Empty)
                Viewer.Network.ExpireAll();
            var (before, count) = (measure(), Count());
            press();
            var isSeen = Viewer.Agree(Game, isPatient);
            // Equals is needed because the measures are boxed and != would compare references. An
            // unseen film must give (false, 0), a seen one (true, 1), so a reward without a record
            // fails, as does a record without a reward.
            Assert.That((!measure().Equals(before), Count() - count), Is.EqualTo((isSeen, isSeen ? 1 : 0)));
            Assert.That((Viewer.IsCovered(Game), Game.Runtime.Interlude), Is.EqualTo((false, (IInterlude?)null)), "the game goes on");
            return isSeen;
        }
    }

    // The luck of the wheel lasts until its next turn, so a turn that ends after midnight is the new day's.
    [TestCase(nameof(Parcel), ExpectedResult = true)]
    [TestCase(nameof(Wheel), ExpectedResult = false)]
    public bool What_was_watched_over_midnight_can_be_had_again_on_the_new_day(string placement)
    {
        var (press, measure) = Prepare(placement);
        // The calendar turns after the press but before the film is agreed to. This first watch
        // has to pay for both placements; the second gives the expected result.
        Assert.That(Watch(days: 1));
        return Watch(days: 0);

        bool Watch(int days)
        {
            Viewer.WaitForOffer(Game);
            var before = measure();
            press();
            Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(days));
            Viewer.Agree(Game);
            Game.Step(5);   // until the wheel stands
            return !measure().Equals(before);
        }
    }

    public (Action, Func<object>) FreeItem()
    {
        var popup = Game.Views.FindPopup<UIPopupVIP>()!;
        popup.Open();
        var presents = popup.freeItem.Entity.GetAllInChildren<UIFreeItem>();
        // The first present needs no advertisement and takes the step to 1, so the measured press
        // moves it from 1 to 2.
        presents[0].button.Click();
        return (() => presents[1].button.Click(), () => Data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily).GetStep());
    }

    public (Action, Func<object>) Bargain()
    {
        OpenStore();
        UIStoreRandomItem? card = null;
        // The cards are searched again after each refresh, until one can be had for an
        // advertisement.
        while ((card = Store.uiStoreRandom.Entity.GetAllInChildren<UIStoreRandomItem>().Find(one => one.IsAdBuyShown())) == null)
            Data.GetStore().GetStoreRandom().Refresh(useRefreshCount: false);
        return (() => card.buyAds.Click(), Measure(isOpen: () => !card.soldOut.ActiveSelf));
    }

    public (Action, Func<object>) OtherBargains()
    {
        OpenStore();
        // Uses up the refreshes that need no advertisement; the next press is the one to test.
        while (!UIStoreRandom.IsAdRefresh())
            Store.uiStoreRandom.refreshButton.Click();
        return (() => Store.uiStoreRandom.refreshButton.Click(), () => Data.GetStore().GetStoreRandom().GetRefreshCount());
    }

    public (Action, Func<object>) Parcel()
    {
        OpenStore();
        var parcels = Store.uiSummonEquip.Entity.GetInChildren<UISummonEquipButton>()!;
        return (() => parcels.adsButton.button.Click(), () => Items.GetEquipmentItems().Count());
    }

    public (Action, Func<object>) FundStep()
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 3);
        var popup = Game.Views.FindPopup<UIPopupFundDungeon>()!;
        popup.Open();
        var step = popup.Entity.GetAllInChildren<UIFundLayer>().First(layer => layer.layer == FundLayer.Free && layer.prefabFund != null)
            .Entity.GetAllInChildren<UIFund>().First(cell => cell.Step == 1);
        // This click takes what the step gives without an advertisement, after which the same
        // button offers more. Measure is called only then, so the first gift is not counted.
        step.button.Click();
        return (() => step.button.Click(), Measure(isOpen: () => step.IsAd));
    }

    public (Action, Func<object>) PassStep()
    {
        Data.GetStore().GetStoreBattlePass().AddExp(110);
        var popup = Game.Views.FindPopup<UIPopupBattlePass>()!;
        popup.Open();
        var step = popup.Entity.GetAllInChildren<UITrackReward>()
            .First(cell => cell.Step == 1 && cell.Entity.GetInParents<UITrackLayer>()!.pid == "com.ambergate.kova.free");
        step.button.Click();
        return (() => step.button.Click(), Measure(isOpen: () => step.IsAd));
    }

    public (Action, Func<object>) SideRun()
    {
        const int PigRun = 711;
        Data.Reward();   // the first lesson is over
        while (!Data.GetOperationRank().IsSubDungeonUnlocked(PigRun))
            Data.GetOperationRank().LevelUp();
        var ticket = Data.Tables.FindDungeon(PigRun).CostItemId;
        // With no ticket left, the button at the door asks for an advertisement.
        Items.RemoveItem(ticket, Items.GetAmount(ticket));
        var door = Game.Views.FindPopup<UIPopupEnterSubDungeon>()!;
        door.OpenFor(PigRun);
        return (() => door.btnEnter.button.Click(), () => Data.GetRecord().GetRecord(RecordType.AdsBigPig, 1));
    }

    public (Action, Func<object>) Relic()
    {
        Data.GetTutorial().Complete(Lesson.Relic);
        Lobby.OpenRelicPage();
        var (page, wheel) = (Game.Views.FindPage<UIPageLobbyRelic>()!, Game.Views.FindObject<UIRouletteRelic>()!);
        WaitFor<PageLobbyRelic>(page);
        page.summonFreeRelic.button.Click();
        Game.RunUntil(() => !wheel.Entity.ActiveInHierarchy, atMostSeconds: 10);
        return (() => page.summonFreeRelic.button.Click(), () => Items.GetRelicItems().Count());
    }

    public (Action, Func<object>) IdleCamp()
    {
        var treasure = Game.Views.FindPopup<UIPopupIdleDungeon>()!;
        treasure.Open();
        // The displayed number serves as the sign: while it is unchanged, the offer counts as
        // open.
        var left = treasure.adCount.Content;
        return (() => treasure.btnRewardAd.Click(), Measure(isOpen: () => treasure.adCount.Content == left));
    }

    public (Action, Func<object>) HeroPoints()
    {
        var hero = Data.GetLobby().GetHeroDatas().GetSelected();
        hero.SetStar(3);
        // Without assigned points there would be nothing to reset; a paid reset turns the measure
        // from true to false.
        hero.AutoAssignPrimaryPoints();
        var popup = Game.Views.FindPopup<UIPopupHeroDetail>()!;
        popup.Open();
        return (() =>
        {
            popup.panelHeroPrimary.btnReset.Click();
            Game.Answer("ConfirmResetPrimaryStats");
        }, () => hero.HasAddedPrimaryPoint());
    }

    public (Action, Func<object>) Wheel()
    {
        const int FreeTurns = 3;
        var fortune = Data.GetLobby().GetFortune();
        // The free turns are spent on the data, without the popup, so that its button asks for an
        // advertisement.
        for (var i = 0; i < FreeTurns; i++)
        {
            fortune.Run();
            Data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(Data.Now);
        }
        var popup = Game.Views.FindPopup<UIPopupFortune>()!;
        popup.Open();
        return (() => popup.fortuneReady.ok.Click(), () => fortune.GetExp());
    }

    private static int Count() => Data.GetRecord().GetRecord(RecordType.Ads, 0);

    // Returns a function that counts the items gained by an offer; 0 as long as the offer is still open.
    private static Func<object> Measure(Func<bool> isOpen)
    {
        // Read when Measure is called, not when its result is, so call it after any step that
        // gives items. With 120 held and 150 later, it gives 30 once the offer has closed. A
        // closed offer that gave nothing gives 0, which the test takes as unpaid.
        var held = CountItems();
        return () => isOpen() ? 0 : CountItems() - held;

        static int CountItems() => Items.GetItemsInIdOrder().Sum(item => item.GetAmount());
    }

    /// <summary>
    /// GetMethod(string) finds public methods only, so a private placement would end in a null
    /// reference. Tuple names do not exist at run time, so the boxed result fits whatever names are
    /// declared.
    /// </summary>
    private (Action Press, Func<object> Measure) Prepare(string placement) => ((Action, Func<object>))GetType().GetMethod(placement)!.Invoke(this, null)!;

    private void OpenStore()
    {
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Store);
    }
}
