/*
 * Lets clicks, confirmed purchases and passing time act on the save, and then compares amounts of
 * items and what the widgets show. A payment is played by handing a product id to
 * Lobby.OnPurchaseConfirmed, and the end of a day or season mostly by setting a schedule a minute
 * behind Data.Now; a login refresh or a few steps then let it take effect. Where an advertisement
 * is watched, Viewer.WaitForOffer comes before the click and Viewer.Agree after it, which leaves
 * room to change the goods in between. The popups for funds and for the season pass share Press,
 * which finds the button of one step on one side.
 */
using Game.Play.Tracks;
using Game.Tests.Ads;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Game.UI.Store;
using Game.UI.Store.Bank;
using Game.UI.Store.Bargains;
using Game.UI.Store.Funds;
using Game.UI.Store.Money;
using Game.UI.Store.Pass;
using Game.UI.Store.Tracks;
using Game.UI.Store.Vip;
using Game.UI.Summons;
using Game.UI.Widgets;

namespace Game.Tests.Play;

/// <summary>Tests what the shop gives away, and what it gives for progress.</summary>
public sealed class StoreOfferTests : LobbyTest
{
    [Test]
    public void Every_bargain_is_there_once_until_the_goods_change()
    {
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var shelf = Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreRandom;
        var gift = shelf.Entity.GetInChildren<UIStoreRandomItem>()!;
        // The first card shows the first entry of the data, and that entry is the gift.
        var bargain = Data.Tables.FindStoreRandomItem(Data.GetStore().GetStoreRandom().GetItem(0).GetId());
        var before = Items.GetAmount(bargain.ItemId);
        Assert.That(UIRedDot.Store(), "a gift waits");
        gift.uiCostButton.button.Click();
        // The second click must bring nothing, so the difference below is one amount and not two.
        gift.uiCostButton.button.Click();
        Assert.That(UIRedDot.Store(), Is.False);
        Assert.That((Items.GetAmount(bargain.ItemId) - before, gift.soldOut.ActiveSelf), Is.EqualTo((bargain.Amount, true)));

        // Uses up the refreshes that cost nothing. With a count of 5 this clicks three times, at
        // 5, 4 and 3, and the icon of the advertisement may appear only after that.
        for (var left = Configs.Current.randomStoreRefreshCount; left > 2; left--)
        {
            Assert.That(shelf.iconAds.ActiveSelf, Is.False);
            shelf.refreshButton.Click();
        }
        Assert.That((gift.soldOut.ActiveSelf, shelf.iconAds.ActiveSelf), Is.EqualTo((false, true)), "the last two cost an advertisement");
    }

    [Test]
    public void A_bargain_takes_its_price()
    {
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var cards = Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreRandom.Entity.GetAllInChildren<UIStoreRandomItem>();
        // Looks for a card with a price that is not the gift, which the red dot marks. Its
        // position is also its index in the data.
        var place = cards.FindIndex(card => card.uiCostButton.Entity.ActiveSelf && !card.redDot.ActiveSelf);
        var bargain = Data.Tables.FindStoreRandomItem(Data.GetStore().GetStoreRandom().GetItem(place).GetId());
        // The money is added before the counting, so that only the purchase shows in the
        // difference.
        Lobby.AddItem(bargain.CostItemId, 10000);
        var (money, goods) = (Items.GetAmount(bargain.CostItemId), Items.GetAmount(bargain.ItemId));
        cards[place].uiCostButton.button.Click();
        // The click on the card only asks; the goods change hands with this answer.
        Game.Views.FindPopup<UIPopupBuy>()!.button_ok.button.Click();
        Assert.That((money - Items.GetAmount(bargain.CostItemId), Items.GetAmount(bargain.ItemId) - goods), Is.EqualTo((bargain.GetDiscountedCost(), bargain.Amount)));
    }

    [Test]
    public void The_goods_wait_for_whoever_has_been_asked_about_them()
    {
        Lobby.OpenStorePage();
        WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
        var offers = Data.GetStore().GetStoreRandom();
        Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreRandom.Entity.GetAllInChildren<UIStoreRandomItem>()
            .First(item => item.uiCostButton.Entity.ActiveSelf && !item.redDot.ActiveSelf).uiCostButton.button.Click();
        var question = Game.Views.FindPopup<UIPopupBuy>()!;
        // The day ends while the question is open. The schedule has to stay passed until the popup
        // is closed, or the player would agree to other goods than he was asked about.
        Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(1));
        Game.Step(1);
        Assert.That((question.IsOpen(), offers.GetSchedule().IsPassed()), Is.EqualTo((true, true)));
        question.Close();
        Game.Step(1);
        Assert.That(offers.GetSchedule().IsPassed(), Is.False, "a new day");

        // The cards are fetched again after the change, and each has to show the item at the same
        // index in the data.
        var cards = Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreRandom.Entity.GetAllInChildren<UIStoreRandomItem>();
        Assert.That(cards.Select(card => card.uiItem.ItemId), Is.EqualTo(cards.Select((_, i) =>
            Data.Tables.FindStoreRandomItem(offers.GetItem(i).GetId()).ItemId)), "he sees what he would buy");
        // Draws new goods until one is sold for an advertisement, without using up the player's
        // refreshes. The shelf is set up each time, because the loop asks the cards and not the
        // data.
        while (!cards.Exists(card => card.IsAdBuyShown()))
        {
            offers.Refresh(useRefreshCount: false);
            Game.Views.FindPage<UIPageLobbyStore>()!.uiStoreRandom.SetUp();
        }
        var place = cards.FindIndex(card => card.IsAdBuyShown());
        var wanted = Data.Tables.FindStoreRandomItem(offers.GetItem(place).GetId());
        var before = Items.GetAmount(wanted.ItemId);
        Viewer.WaitForOffer(Game);
        cards[place].buyAds.Click();
        // The goods run out between the click and the end of the advertisement. The wanted row was
        // read before, so the player has to get what he clicked on, not what takes its place.
        offers.GetSchedule().SetAt(Data.Now.AddMinutes(-1));
        Viewer.Agree(Game);
        Assert.That(Items.GetAmount(wanted.ItemId) - before, Is.EqualTo(wanted.Amount), "what he has watched the advertisement for");
    }

    [Test]
    public void Who_buys_when_a_season_is_over_buys_for_the_next_one()
    {
        const string Pass = "com.ambergate.kova.pass1";
        const string TowerFund = "com.ambergate.kova.fund5";
        var popup = Game.Views.FindPopup<UIPopupBattlePass>()!;
        popup.Open();   // still shows the old season when the player pays
        // Both seasons are over before the payments arrive, but nothing has been refreshed yet.
        // The purchases have to outlive the login refresh below, which would wipe them if they
        // were booked on the old season.
        Data.GetStore().GetStoreBattlePass().GetSchedule().SetAt(Data.Now.AddMinutes(-1));
        Data.GetSchedule().GetSchedule(ScheduleDataId.Roguelike).SetAt(Data.Now.AddMinutes(-1));
        Lobby.OnPurchaseConfirmed(Pass);
        Lobby.OnPurchaseConfirmed(TowerFund);
        popup.Close();
        Data.RefreshOnLogin();
        Assert.That((new BattlePassTrack().IsBought(Pass), new FundTrack(FundCategory.Roguelike).IsBought(TowerFund)), Is.EqualTo((true, true)));
    }

    [Test]
    public void Whoever_looks_at_the_pass_when_a_season_ends_sees_what_the_next_one_sells()
    {
        var (popup, pass) = (Game.Views.FindPopup<UIPopupBattlePass>()!, Data.GetStore().GetStoreBattlePass());
        // The first two steps take 110 and 130, so this reaches step 3 with 100 left over.
        pass.AddExp(110 + 130 + 100);
        popup.Open();
        var reached = popup.uiBattlePassProgress.stepText.Content;
        pass.GetSchedule().SetAt(Data.Now.AddMinutes(-1));
        // The popup stays open: it has to notice the end of the season by itself and fall back
        // from step 3 to step 1.
        Game.Step(0.1);
        Assert.That((reached, popup.uiBattlePassProgress.stepText.Content, popup.remainTime.Entity.ActiveSelf), Is.EqualTo(("3", "1", true)));
    }

    [Test]
    public void A_fund_gives_each_step_once_and_the_golden_side_when_it_was_bought()
    {
        const string Golden = "com.ambergate.kova.fund1";
        // Three steps of the fund are reached with this, and the fourth is not.
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 3);
        var popup = Game.Views.FindPopup<UIPopupFundDungeon>()!;
        popup.Open();
        var given = CountGems(FundLayer.Free);
        Press(FundLayer.Free, 4);
        Press(FundLayer.IAP, 3);
        Assert.That(Items.GetAmount(ItemIds.Cash), Is.Zero, "not reached, and not bought");
        // One press on step 3 also gives the steps below it, so the press on step 2 that follows
        // adds nothing.
        Press(FundLayer.Free, 3);
        Press(FundLayer.Free, 2);
        Assert.That(Items.GetAmount(ItemIds.Cash), Is.EqualTo(given), "all up to the third; a second time only for an advertisement");

        Lobby.OnPurchaseConfirmed(Golden);
        // The steps were reached before the purchase, so a single press now gives the golden side
        // of all three.
        Press(FundLayer.IAP, 3);
        Assert.That(Items.GetAmount(ItemIds.Cash), Is.EqualTo(given + CountGems(FundLayer.IAP)));

        // The class is named because this local function hides the static method of the same name.
        void Press(FundLayer side, int step) => StoreOfferTests.Press(popup, side == FundLayer.Free ? "com.ambergate.kova.fund" : Golden, step);

        // Adds up only the gems of the first three steps; other items in the fund are left out.
        static int CountGems(FundLayer side) => Data.Tables.GetRows<RowStoreFund>()
            .Where(row => row is { Category: FundCategory.Dungeon, Step: <= 3, ItemId: ItemIds.Cash } && row.Layer == side).Sum(row => row.Amount);
    }

    [Test]
    public void A_hero_is_introduced_wherever_he_comes_from_and_worth_medals_when_the_player_knows_him()
    {
        // Any hero in a fund will do, but the row has to belong to the dungeon fund, since Press
        // throws when the popup has no such cell.
        var step = Data.Tables.GetRows<RowStoreFund>().First(row => Data.Tables.FindHeroNew(row.ItemId).IsValid());
        var result = Game.Views.FindObject<UISummonHeroResult>()!;
        // The first time the hero comes from elsewhere, so he is introduced and nothing is
        // converted. From then on the player knows him.
        Lobby.AddItem(step.ItemId, 1);
        Game.RunUntil(() => result.Entity.ActiveSelf, atMostSeconds: 3);
        Assert.That((result.form.ItemId, result.strengths.ActiveSelf, result.conversion.ActiveSelf), Is.EqualTo((step.ItemId, true, false)));
        result.Close();
        Game.Step(0.1);
        var (silver, gold) = (Items.GetAmount(ItemIds.SilverMedal), Items.GetAmount(ItemIds.GoldMedal));
        // The step's Exp is the dungeon that has to be reached for it.
        Data.GetRecord().SetRecord(RecordType.TopDungeon, step.Exp);
        var popup = Game.Views.FindPopup<UIPopupFundDungeon>()!;
        popup.Open();
        Press(popup, step.Pid, step.Step);
        Game.RunUntil(() => result.Entity.ActiveSelf, atMostSeconds: 3);
        Assert.That((Items.GetAmount(ItemIds.SilverMedal) > silver, Items.GetAmount(ItemIds.GoldMedal) > gold), Is.EqualTo((true, true)));
        Assert.That((result.strengths.ActiveSelf, result.conversion.ActiveSelf), Is.EqualTo((false, true)));
        Assert.That((result.to.ItemId, result.gold.ItemId), Is.EqualTo((ItemIds.SilverMedal, ItemIds.GoldMedal)), "both are told");
    }

    [Test]
    public void A_new_hero_who_comes_ten_times_at_once_is_introduced_first()
    {
        const int Hero = 5;
        var result = Game.Views.FindObject<UISummonHeroResult>()!;
        // One of the ten is new and nine are worth medals: at 20 silver each, that would be 180.
        result.AddResult(Hero, 10, ItemIds.SilverMedal, 9 * Data.Tables.FindHeroNew(Hero).MedalSilverSell);
        // Show is not awaited, because the test itself has to close the two views, first the
        // introduction and then the conversion.
        result.Show().Forget();
        foreach (var isNew in (bool[])[true, false])
        {
            Game.Step(0.1);
            Assert.That((result.Entity.ActiveSelf, result.strengths.ActiveSelf, result.conversion.ActiveSelf), Is.EqualTo((true, isNew, !isNew)));
            result.Close();
        }
    }

    [Test]
    public void The_season_pass_gives_each_step_once_a_season()
    {
        const string Free = "com.ambergate.kova.free";
        const string Golden = "com.ambergate.kova.pass1";
        var popup = Game.Views.FindPopup<UIPopupBattlePass>()!;
        for (var season = 1; season <= 2; season++)
        {
            // Each season starts from nothing, so the same amount has to lead to step 3 with 100
            // of 150 both times.
            Data.GetStore().GetStoreBattlePass().AddExp(110 + 130 + 100);
            popup.Open();
            Assert.That((popup.uiBattlePassProgress.stepText.Content, popup.uiBattlePassProgress.progressText.Content), Is.EqualTo(("3", "100/150")));
            var before = (Gems: Items.GetAmount(ItemIds.Cash), Tickets: Items.GetAmount(ItemIds.GunTicket));
            // Step 4 is not reached and the golden side is not bought, so only the free steps 1
            // and 2 may give something. The free step 3 is left alone for the check of the red dot
            // below.
            foreach (var (pid, step) in new[] { (Free, 4), (Golden, 3), (Free, 2), (Free, 1), (Free, 2) })
                Press(popup, pid, step);
            Assert.That(Gained(), Is.EqualTo((15, 3)), "not reached, not bought, and each only once");
            Lobby.OnPurchaseConfirmed(Golden);
            // Gained reads this variable, so counting starts anew for the golden side.
            before = (Items.GetAmount(ItemIds.Cash), Items.GetAmount(ItemIds.GunTicket));
            Press(popup, Golden, 3);
            Assert.That(Gained(), Is.EqualTo((15, 3)));
            Assert.That(UIRedDot.BattlePass(), "the third free one still waits");

            // The pass and the golden purchase each have a schedule of their own. Both have to run
            // out, or the next season would begin with the golden side already bought.
            Data.GetStore().GetStoreBattlePass().GetSchedule().SetAt(Data.Now.AddMinutes(-1));
            Data.GetStore().GetStoreIAP().FindItem(Golden).GetSchedule().SetAt(Data.Now.AddMinutes(-1));
            popup.Close();
            Data.RefreshOnLogin();

            (int, int) Gained() => (Items.GetAmount(ItemIds.Cash) - before.Gems, Items.GetAmount(ItemIds.GunTicket) - before.Tickets);
        }
        // Far more than all the steps need, so the bar has to be full and show no numbers.
        Data.GetStore().GetStoreBattlePass().AddExp(100_000);
        popup.Open();
        Assert.That((popup.uiBattlePassProgress.progressText.Content, popup.uiBattlePassProgress.bar.FillAmount), Is.EqualTo(("MAX", 1)));
        // A row made by hand, whose hero the player owns already; the track has to put the
        // substitute in his place.
        var owned = new RowStoreBattlePass { ItemId = Data.SelectedHero, Amount = 1 };
        Assert.That(new BattlePassTrack().GetReward(owned).Id, Is.EqualTo(StoreBattlePassQueries.GetSubstituteReward(Data.Tables).ItemId), "nobody gets a hero twice");
    }

    /// <summary>
    /// laterGifts leaves out what the purchase itself brings. The first pass gives on each of the
    /// three days that follow, 3 times 30; the second gives on two of them, 2 times 10, and is then
    /// finished.
    /// </summary>
    [TestCase("com.ambergate.kova.vip1", ItemIds.Cash, 30, 3, NewbieVipState.Doing)]
    [TestCase("com.ambergate.kova.vipn2", ItemIds.GunTicket, 10, 2, NewbieVipState.Finished, Description = "today, tomorrow and the day after")]
    public void A_pass_brings_something_every_day(string pid, int item, int amount, int laterGifts, NewbieVipState end)
    {
        Lobby.OnPurchaseConfirmed(pid);
        Assert.That(Data.GetStore().GetStoreVIP().IsAdFree(), Is.EqualTo(Data.Tables.FindStoreVIPItemByPid(pid).AdFreeMinite > 0));
        // Counted after the purchase, so that the gift of the first day is not in the sum.
        var before = Items.GetAmount(item);
        for (var visit = 0; visit < 6; visit++)
        {
            // A new day comes with visits 0, 2 and 4. Visits 1, 3 and 5 fall on the same day as
            // the one before and must bring nothing.
            if (visit % 2 == 0)
                Data.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).SetAt(Data.Now.AddMinutes(-1));
            Lobby.OpenStorePage();
            WaitFor<PageLobbyStore>(Game.Views.FindPage<UIPageLobbyStore>()!);
            Lobby.OpenWorldMapPage();
            Game.RunUntil(() => Lobby.GetCurrentPage() is PageWorldMap);
            Game.Step(2);
            Game.Views.FindObject<UIVipReward>()!.Close();
        }
        Assert.That((Items.GetAmount(item) - before, Data.GetStore().GetStoreVIP().GetNewbieVipState(pid)), Is.EqualTo((laterGifts * amount, end)), "once a day");
        // Gems that are added as earnings fill the bank, as the test of the bank shows; those from
        // a pass must not.
        Assert.That(Data.GetStore().GetStoreBank().GetAmount(), Is.Zero, "what was paid for is not sold again");
    }

    [Test]
    public void Who_is_called_away_from_the_presents_of_his_pass_is_offered_no_other()
    {
        Game.LearnEverything();
        Data.GetRecord().SetRecord(RecordType.ShowPackageNewbie, 2);   // an offer for newcomers would open next
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip))
            Data.GetOperationRank().LevelUp();
        Lobby.OnPurchaseConfirmed("com.ambergate.kova.vip1");
        Data.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).SetAt(Data.Now.AddMinutes(-1));
        // Moves the daily attendance to tomorrow, so that it is not due when the lobby opens.
        Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance).SetToTomorrow();
        Game.Framework.GotoLobby();
        // The view may not exist while the lobby is loading, which counts as not yet busy.
        Game.RunUntil(() => Game.Views.FindIfThere<UIVipReward>()?.IsBusy == true);
        Game.Framework.GotoTitle();   // the game does this when a newer save comes from another device
        Game.Step(2);
        // Leaving in the middle must not let the rest of the lobby's sequence run on into views
        // that are gone; such an error would show up within the two seconds.
        Assert.That(Game.Errors, Is.Empty);
    }

    [Test]
    public void A_full_bank_can_be_bought_until_its_time_is_up()
    {
        var popup = Game.Views.FindPopup<UIPopupStoreBank>()!;
        Game.LearnEverything();
        while (!Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Bank))
            Data.GetOperationRank().LevelUp();
        // The rank has changed behind the side menu's back, so it is set up again.
        Game.Views.FindPage<UIPageLobbyWorld>()!.sideMenuButtons.SetUp();
        // The bank is full at 300. Until then only the disabled button is shown, and with the next
        // gem the two change places.
        Assert.That((Fill(299), popup.txtNow.Content), Is.EqualTo(((false, true), "299")), "one gem is missing");
        Assert.That(Fill(1), Is.EqualTo((true, false)));

        var gems = Items.GetAmount(ItemIds.Cash);
        Lobby.OnPurchaseConfirmed("com.ambergate.kova.bank1");
        Assert.That((Items.GetAmount(ItemIds.Cash) - gems, popup.IsOpen()), Is.EqualTo((300, false)));
        Assert.That(Data.GetRecord().GetRecord(RecordType.PayedCash, 0), Is.EqualTo(300), "they are paid for now");
        // After a purchase the bank starts from zero and holds 600, so 599 is again one too few.
        Assert.That(Fill(599), Is.EqualTo((false, true)), "the next one is larger");
        // Filled to the brim, so that it is the time that empties it and not a purchase.
        Fill(1);
        Data.GetStore().GetStoreBank().GetSchedule().SetAt(Data.Now.AddMinutes(-1));
        Game.Step(2);
        Assert.That(Data.GetStore().GetStoreBank().GetAmount(), Is.Zero);

        (bool CanBuy, bool ShowsPrice) Fill(int earned)
        {
            // Gems that are earned go into the bank as they are added; the popup is opened
            // afterwards so that its buttons show the new amount.
            Lobby.AddItem(ItemIds.Cash, earned);
            popup.Open();
            return (popup.buy.Entity.ActiveSelf, popup.buyDisable.Entity.ActiveSelf);
        }
    }

    [Test]
    public void Presents_come_in_their_order()
    {
        var popup = Game.Views.FindPopup<UIPopupVIP>()!;
        popup.Open();
        var presents = popup.freeItem.Entity.GetAllInChildren<UIFreeItem>().ToList();
        // The third is still locked and gives nothing, and the second click on the first gives
        // nothing more, so the gems below are those of the first present alone.
        presents[2].button.Click();
        presents[0].button.Click();
        presents[0].button.Click();
        Assert.That(Items.GetAmount(ItemIds.Cash), Is.EqualTo(Data.Tables.FindFreeItem(UIStoreFreeItem.Daily, 1).Amount));
        Assert.That((presents[0].rewarded.ActiveSelf, presents[1].IsAdAvailable(), presents[2].goLock.ActiveSelf), Is.EqualTo((true, true, true)));

        Viewer.WaitForOffer(Game);
        presents[1].button.Click();
        // The day ends while the advertisement runs. The ticket is still owed, and the first
        // present is free to be taken again.
        Data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily).GetSchedule().SetAt(Data.Now.AddMinutes(-1));
        Viewer.Agree(Game);
        Assert.That((Items.GetAmount(ItemIds.GunTicket), presents[0].rewarded.ActiveSelf), Is.EqualTo((1, false)), "what he has watched the advertisement for, and then a new day");
    }

    /// <summary>
    /// Both sides of a track have the same step numbers, so the cell is told apart by the product
    /// id of the layer around it. If there is no such cell, First throws and the test fails here.
    /// </summary>
    private static void Press(UIPopupTrack popup, string pid, int step) => popup.Entity.GetAllInChildren<UITrackReward>()
        .First(cell => cell.Step == step && cell.Entity.GetInParents<UITrackLayer>()!.pid == pid).button.Click();
}
