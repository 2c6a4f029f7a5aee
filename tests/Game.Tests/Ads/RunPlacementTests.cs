/*
 * Plays dungeon runs in which an advertisement opens a chest, raises the fallen hero or interrupts
 * the way home, then checks the live data, the widgets or the saved game. Enter and ComeToChest
 * start a run and return only when WaitForRun has found it playable; Fall then lets the hero die
 * where a test needs it. Films are watched through Viewer, and PayAtLast repeats one attempt under
 * worsening and better conditions to show that only a seen film pays.
 */
using System.Numerics;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Services.Ads;
using Game.Services.Remote;
using Game.Tests.Data;
using Game.Tests.Play;
using Game.UI.Items;
using Game.UI.Pages;
using Game.UI.Results;
using Game.UI.Rooms;
using Game.UI.Store;
using Game.UI.Store.Money;
using Game.UI.Store.Vip;
using Sdk.Ads.House;

namespace Game.Tests.Ads;

/// <summary>Advertisements in the middle of a run and at its end.</summary>
public sealed class RunPlacementTests : LobbyTest
{
    private AdService Ads => Game.Framework.GetService<AdService>()!;

    /// <summary>
    /// Valid only during a run: in the lobby the cast throws.
    /// </summary>
    private DungeonMode Run => (DungeonMode)Game.Mode!;

    private static ActionPointDataWrapper Energy => Data.GetLobby().GetActionPointData();

    private UITreasureChest Bubble => Game.Runtime.Scenes.Find<UITreasureChest>()!;

    private UIPageDungeonReward Result => Game.Views.FindPage<UIPageDungeonReward>()!;

    [SetUp]
    public void EndTheFirstLesson()
    {
        Data.Reward();
        Game.LearnEverything();
    }

    [Test]
    public void A_chest_opens_after_an_advertisement_when_no_action_point_is_left()
    {
        var chest = ComeToChest();
        var left = Ads.GetDungeonChestAdCount();
        Assert.That((Try(isPatient: false), chest.GetState()), Is.EqualTo((false, ATreasureChest.State.Ready)));
        PayAtLast(() => Try(), () => chest.GetState() == ATreasureChest.State.Opened);
        Assert.That((left - Ads.GetDungeonChestAdCount(), Energy.GetActionPoint()), Is.EqualTo((1, 1)), "the point that came back during the film stays");

        bool Try(bool isPatient = true)
        {
            Bubble.Button1.openAd.button.Click();
            // The point arrives between the press and the film. It is added only at 0, so the
            // three attempts of PayAtLast give one point in all, and the 1 expected at the end
            // shows that opening the chest took none.
            if (isPatient && Energy.GetActionPoint() == 0)
                Energy.AddActionPoint(1);
            return Viewer.Agree(Game, isPatient);
        }
    }

    [Test]
    public void A_power_cut_leaves_no_empty_chest_for_which_an_advertisement_was_watched()
    {
        var (chest, left) = (ComeToChest(), Ads.GetDungeonChestAdCount());
        Bubble.Button1.openAd.button.Click();
        Assert.That(Viewer.Agree(Game));
        Game.Step(1);   // until the loot has reached the hero
        var save = PowerCut.ReadSave(Folder);
        // The loot is already with the hero, but the save must still hold the state before the
        // film: chest closed and no advertisement used. A save without that record means none was
        // used, hence the fallback to left.
        Assert.That(
            (new StageDataWrapper(save.dungeon!.stage).GetChest().IsOpened(chest.Id), save.record.Find(RecordType.AdsDungeonChest)?.record ?? left),
            Is.EqualTo((false, left)));
    }

    [Test]
    public void Who_closes_the_game_over_an_advertisement_that_he_has_seen_takes_along_what_was_in_the_chest()
    {
        var (chest, items) = (ComeToChest(), Count());
        Bubble.Button1.openAd.button.Click();
        Game.Views.FindPopup<UIPopupAdConfirm>()!.btnConfirm.Click();
        Game.RunUntil(() => Game.Runtime.Interlude != null);
        // The film runs for 20 seconds and nobody closes its screen, so the reward has to be
        // settled by quitting. Waiting for IsReadyToEnd lets that finish before the save is read.
        Game.Step(20);
        Game.Runtime.Application.Quit();
        Game.RunUntil(Game.Runtime.Application.IsReadyToEnd);
        var save = PowerCut.ReadSave(Folder).dungeon!;
        Assert.That(new StageDataWrapper(save.stage).GetChest().IsOpened(chest.Id));
        Assert.That(save.inventory.items.Sum(item => item.amount), Is.GreaterThan(items));

        static int Count() => Data.GetDungeon().GetInventory().GetItemsInIdOrder().Sum(item => item.GetAmount());
    }

    [Test]
    public void The_offer_at_a_chest_goes_once_it_has_been_taken()
    {
        ComeToChest();
        Assert.That(Bubble.uiBannerNoAd.Entity.ActiveInHierarchy);
        Data.GetStore().GetStoreVIP().SetLifeTimeAdFree(true);
        // Tells the running dungeon about the purchase; the short step after it lets the bubble
        // redraw. The button must stay, since only the banner is for sale.
        Run.RefreshPurchases();
        Game.Step(0.1);
        Assert.That((Bubble.Button1.Entity.ActiveInHierarchy, Bubble.uiBannerNoAd.Entity.ActiveInHierarchy), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_gift_of_the_shop_comes_while_the_fight_waits_behind_it()
    {
        ComeToChest();
        Game.Tap(Bubble.uiBannerNoAd.button);
        var gifts = Game.Views.FindPopup<UIPopupVIP>()!.freeItem.Entity.GetAllInChildren<UIFreeItem>();
        gifts[0].button.Click();
        gifts[1].button.Click();
        Assert.That((Viewer.Agree(Game), Viewer.IsCovered(Game)), Is.EqualTo((true, false)));
        Assert.That(Data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily).GetStep(), Is.EqualTo(2));

        var bought = Game.Views.FindObject<UIIAPReward>()!;
        bought.SetUp([new Drop(ItemIds.Cash, 100, 1, isNew: false)]);
        Game.Step(1);
        // The shop is still open over the run, so full size after one second shows that the item's
        // appearance does not wait for the fight.
        Assert.That(bought.itemRoot.GetInChildren<UIItem>()!.Transform.LocalScale.X, Is.EqualTo(1), "what was bought is seen at once, too");
    }

    [Test]
    public void Who_falls_gets_up_after_an_advertisement()
    {
        Enter(dungeon: 1);
        Fall();
        Viewer.WaitForOffer(Game);
        Viewer.Network.NextFault = HouseFault.ClosesEarly;
        Result.retryButton.Click();
        Assert.That((Viewer.Agree(Game), Data.GetDungeon().IsFailed()), Is.EqualTo((false, true)));
        PayAtLast(Try, () => !Data.GetDungeon().IsFailed());
        // The failed flag is cleared before this point, but the hero may not stand yet. The mode
        // is read afresh in each check, because getting up may replace it or its player.
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: { } hero } && hero.GetHp() > 0);
        Assert.That(Data.GetDungeon().IsFailed(), Is.False);

        bool Try()
        {
            Result.retryButton.Click();
            return Viewer.Agree(Game);
        }
    }

    [Test]
    public void Who_falls_can_buy_a_game_without_advertisements_and_gets_up_at_once()
    {
        Enter(dungeon: 1);
        Fall();
        Game.Tap(Result.bannerNoAd.button);
        var shop = Game.Views.FindPopup<UIPopupVIP>()!;
        shop.freeItem.Entity.GetInChildren<UIFreeItem>()!.button.Click();
        Assert.That(Data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily).GetStep(), Is.EqualTo(1));
        shop.adFree.uiCostButton.button.Click();
        Game.Views.FindPopup<UIPopupTestStore>()!.btnBuy.Click();
        // The purchase takes some frames to arrive. Pressing retry before the banner has gone
        // could still lead to an advertisement.
        Game.RunUntil(() => !Result.bannerNoAd.Entity.ActiveSelf);
        shop.Close();
        Result.retryButton.Click();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: { } hero } && hero.GetHp() > 0 && !Data.GetDungeon().IsFailed());
        Assert.That(Game.Runtime.Interlude, Is.Null);
    }

    [Test]
    public void After_some_dungeons_an_advertisement_interrupts_and_never_more_than_the_day_allows()
    {
        InterruptAfter(dungeons: 2);
        // With 2 dungeons per advertisement, the first and third plays count, the 8 between them
        // does not, and the fourth play is interrupted. Select is lazy, so ToArray is what plays
        // the dungeons, once and in order, before the count is read below.
        var seen = new[] { 9, 8, 9, 9, 9, 9 }.Select(PlayDungeon).ToArray();   // nobody is interrupted after the first eight dungeons
        Assert.That(seen, Is.EqualTo(new[] { false, false, false, true, false, false }));
        Assert.That(UserState.GetShowInterstitialAdCount(), Is.EqualTo(1));
    }

    private void InterruptAfter(int dungeons)
    {
        // Only NPU2 gets numbers, so the expected interruption depends on the player being judged
        // to be of that type.
        Game.Framework.GetService<RemoteConfigFirebase>()!.Config = new RemoteConfgInterstitialAd
        {
            NPU2 = new InfoInterstitialAd { daily_cap = 1, dungeon_per_ad = dungeons },
        };
        Data.GetSchedule().GetSchedule(ScheduleDataId.CheckUserType).SetAt(Data.Now);   // as if the player had not watched an advertisement for long
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 9);
    }

    // Tries to earn something without any advertisement, with one that never comes and with one that the player sees. Only the last pays.
    private void PayAtLast(Func<bool> tryToEarn, Func<bool> isPaid)
    {
        Viewer.Network.Mood = HouseMood.Empty;
        Viewer.Network.ExpireAll();
        Assert.That((tryToEarn(), isPaid()), Is.EqualTo((false, false)));
        // The paying case has to be last, as it uses up the chance. WaitForOffer also ends the
        // empty mood set above, and the fault is set after it, so that it meets the film of this
        // attempt.
        foreach (var (fault, pays) in new[] { (HouseFault.StaysSilent, false), (HouseFault.RewardsLate, true) })
        {
            Viewer.WaitForOffer(Game);
            Viewer.Network.NextFault = fault;
            Assert.That((tryToEarn(), isPaid()), Is.EqualTo((pays, pays)));
        }
    }

    // Plays a dungeon to its end and goes home. Returns true when an advertisement was shown on the way.
    private bool PlayDungeon(int dungeon)
    {
        Enter(dungeon);
        // An advertisement is ready every time, so a run without one was spared by the rules and
        // not by an empty network.
        Viewer.WaitForOffer(Game);
        Run.ClearDungeon(helicopter: true).Forget();
        Game.RunUntil(() => Result.Entity.ActiveInHierarchy);
        Game.Step(0.1);
        Result.nextBigButton.Click();
        var isSeen = false;
        // Allows 3600 frames, 60 seconds of play, to reach the world map; frames run inside Watch
        // are not counted. Running out raises no error and just ends the loop.
        for (var left = 3600; left > 0 && !(Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap); left--)
        {
            Game.Runtime.RunFrame(1 / 60.0);
            // The |= evaluates its right side even when isSeen is already true, so a further film
            // would be watched as well instead of blocking the way home.
            isSeen |= Game.Runtime.Interlude != null && Viewer.Watch(Game.Runtime);
        }
        return isSeen;
    }

    private void Enter(int dungeon)
    {
        Lobby.StartDungeonRun(dungeon, Data.Tables.FindDungeon(dungeon).StartStage);
        Game.Framework.EnterDungeon();
        WaitForRun();
    }

    // Leads the hero, who has neither a key nor an action point, to a chest.
    private ATreasureChest ComeToChest()
    {
        AutoPlayer.OneRoom.Begin("crypts-chest", dungeonId: 2);
        Game.Framework.EnterDungeon();
        WaitForRun();
        // Inactive chests are searched too, because the room is not cleared yet. Single fails
        // unless exactly one chest asks for a key.
        var chest = Game.Runtime.Scenes.FindAll<ATreasureChest>(includeInactive: true).Single(one => one.keyId > 0);
        var points = Data.GetLobby().GetActionPointData();
        // Key and points go before the hero comes near, so that the bubble offers the
        // advertisement.
        Items.RemoveItem(chest.keyId, 99);
        points.UseActionPoint(points.GetActionPoint());
        Run.ClearRoom();
        Viewer.WaitForOffer(Game);
        Run.Player!.Transform.Position = chest.Transform.Position - new Vector3(0, 0.8f, 0);
        Game.Step(0.1);
        return chest;
    }

    private void Fall()
    {
        Run.Player!.NoDamage = false;
        Run.Player.Dead();
        // The page can be up before its retry button is, and the tests press that button next.
        Game.RunUntil(() => Result.Entity.ActiveInHierarchy && Result.retryButton.Entity.ActiveInHierarchy);
        Game.Step(1);
    }

    private void WaitForRun()
    {
        // Entering takes many frames; the mode alone is not enough, as the tests go on to use the
        // player, the room and its page.
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null } mode && mode.GetRoomRoot() != null && mode.GetCurrentPage() is PageDungeon);
        Game.Step(1);
    }
}
