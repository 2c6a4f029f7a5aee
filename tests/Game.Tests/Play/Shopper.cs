using Engine.Input;
using Engine.UI;
using Game.Play;
using Game.Tests.Data;
using Game.Tests.Start;
using Game.UI.Choices;
using Game.UI.Common;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Entry.StartItems;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Pages;
using Game.UI.Ranking;
using Game.UI.Store;
using Game.UI.Store.Funds;
using Game.UI.Store.Money;
using Game.UI.Store.Packages;
using Game.UI.Store.Tracks;
using Game.UI.Store.Vip;
using Game.UI.Summons;

namespace Game.Tests.Play;

/// <summary>
/// A player who wants everything: he taps his way through the lobby, takes what is free and buys what is for sale. Now and then the power goes
/// meanwhile.
/// </summary>
internal sealed class Shopper : IDisposable
{
    private const double Day = 24 * 3600;
    private const int MostWishes = 60;   // the most things that one view may give or sell in a row
    private const double Patience = 8;

    private readonly Random chance = new(1);
    private readonly int purchasesForCut;
    private readonly HashSet<(Type, int)> tabsSeen = [];
    private TemporaryFolder folder = new();
    private LaunchedGame game;

    /// <param name="start">the time at which he starts for the first time</param>
    /// <param name="purchasesForCut">about how many purchases lie between two power cuts</param>
    public Shopper(DateTime start, int purchasesForCut)
    {
        this.purchasesForCut = purchasesForCut;
        game = new LaunchedGame(folder.Path, utcStart: start);
        game.RunUntil(() => game.Mode is DungeonMode { Player: not null });
        game.LearnEverything();
        game.Framework.GotoLobby();
        WaitForMap();
        Data.Reward();   // ends the first run
    }

    /// <summary>How often each product was bought.</summary>
    public IReadOnlyDictionary<string, int> Bought => PowerCut.ReadSave(folder.Path).store.storeIAPData.items
        .Where(item => item.buyCount > 0).ToDictionary(item => item.pid.Split('.')[^1], item => item.buyCount);

    /// <summary>The names of all popups that were open.</summary>
    public HashSet<string> Seen { get; } = [];

    public int PowerCuts { get; private set; }

    private static DataBase Data => DataBase.Current;

    private static InventoryDataWrapper Items => Data.GetLobby().GetInventory();

    private LobbyMode Lobby => (LobbyMode)game.Mode!;

    private UIPageLobbyWorld Map => game.Views.FindPage<UIPageLobbyWorld>()!;

    private UIPageLobbyBaseCamp Camp => game.Views.FindPage<UIPageLobbyBaseCamp>()!;

    /// <summary>Comes home from a run, and uses everything in the lobby.</summary>
    public void SpendDay(int topDungeon)
    {
        LookThrough(() => FindEntry<UISideMenuFirstIAP>());
        PlayRun(topDungeon);
        GoTo(LobbyTabType.Store);
        GoTo(LobbyTabType.Map);
        LookThrough(() => null);   // uses what the game opens by itself
        foreach (var entry in Map.sideMenuButtons.buttons.Children.Where(entry => entry.ActiveSelf).Select(entry => entry.SiblingIndex).ToList())
            LookThrough(() => Map.sideMenuButtons.buttons.Children.ElementAt(entry) is { ActiveSelf: true } there ? there.GetInChildren<Button>() : null);
        LookThrough(() => Map.dungeon.button);
        LookThrough(FindFund, () => Tap(Map.summonWeapon.button));
        LookThrough(FindFund, () => GoTo(LobbyTabType.BaseCamp));
        LookThrough(() => IsThere(Camp) ? Camp.uiTraining.button : null, () => GoTo(LobbyTabType.BaseCamp));
        LookThrough(FindFund, () =>
        {
            GoTo(LobbyTabType.BaseCamp);
            Tap(Camp.uiRelic.button);
        });
        LookThrough(FindFund, () => GoTo(LobbyTabType.Roguelike));
    }

    public void SleepUntilTomorrow() => game.Runtime.RunFrame(Day);

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private static bool IsThere(Component view) => view.Entity.ActiveInHierarchy;

    // Lets the player come home from a run. He also has what makes the game offer packages: a relic, a lost run and no scrap left.
    private void PlayRun(int topDungeon)
    {
        const int Relic = 6001;
        if (Items.GetAmount(Relic) == 0)
        {
            Lobby.AddItem(Relic, 1);
            Data.GetRecord().SetRecord(RecordType.ShowPackageEquipA, 1);
            game.Runtime.Settings.SetInt("NutPackage", 1);
        }
        Data.GetRecord().SetRecord(RecordType.TopDungeon, topDungeon);
        Data.GetRecord().SetRecord(RecordType.TopRoguelike, 3);
        Data.GetRecord().AddRecord(RecordType.EnterDungeon, 1);
        Lobby.StartDungeonRun(1, Data.Tables.FindDungeon(1).StartStage);
        Data.Reward();
        Lobby.AddItem(ItemIds.Cash, 300);   // fills the first savings bank
        Lobby.AddItem(ItemIds.Scrap, 1000);
        Data.GetStore().GetStoreBattlePass().AddExp(300);
        game.LearnEverything();
    }

    /// <summary>Goes to a page, presses a button there and uses everything behind it. After a power cut it does the same again.</summary>
    private void LookThrough(Func<Component?> findDoor, Action? go = null)
    {
        for (var isDone = false; !isDone;)
        {
            tabsSeen.Clear();
            game.Step(1);
            if (!UseUp())
                continue;   // a power cut has come while it used what the game had opened by itself
            GoTo(LobbyTabType.Map);
            go?.Invoke();
            game.Step(1);
            if (IsThere(game.Views.FindObject<UIBlocking>()!))   // the camera flies to the portal, where somebody tells how many stars are missing
            {
                game.Step(3);
                if (!UseUp())
                    continue;
            }
            if (findDoor() is { } door)
                Tap(door);
            game.Step(0.5);
            isDone = UseUp();
        }
    }

    // Uses everything in the open popups. Returns false after a power cut.
    private bool UseUp()
    {
        while (UseAll())
        {
            if (game.Views.GetTopPopup() is not { } popup)
                return true;
            Leave(popup);   // goes on with the popup below, or with an offer that opens now
        }
        return false;
    }

    private void GoTo(LobbyTabType tab)
    {
        if (game.Views.FindObject<UILobbyTabGroup>() is not { Entity.ActiveInHierarchy: true } bar)
            Lobby.OpenWorldMapPage();   // leads out of the summon hall, which has no tabs
        else if (bar.CurrentTab != tab || Lobby.GetCurrentPage() is PageLobbyRelic)
            Tap(bar.FindTab(tab)!);
        game.RunUntil(() => game.Views.FindObject<UILobbyTabGroup>() is { Entity.ActiveInHierarchy: true } shown && shown.CurrentTab == tab);
        game.Step(0.5);
    }

    private Button? FindEntry<T>()
        where T : UIObject => Map.sideMenuButtons.Entity.GetInChildren<T>()?.Entity.GetInChildren<Button>();

    private Button? FindFund() => game.Runtime.Scenes.FindAll<UISideMenuFund>().Find(fund => IsThere(fund.button))?.button;

    private bool UseAll()
    {
        for (var wishes = 0; wishes < MostWishes; wishes++)
        {
            PressOn();
            if (game.Views.GetTopPopup() is not { } popup)
                return true;
            Seen.Add(popup.GetType().Name);
            if (popup is UIPopupRanking)
                game.Step(6);   // until the celebration at the end of a race is over
            if (popup.Entity.GetAllInChildren<UIIAPButton>().Find(IsForSale) is { } sale)
            {
                if (!Buy(sale))
                    return false;
            }
            else if (FindGift(popup) is { } gift)
            {
                var before = Describe();
                Tap(gift);
                game.Step(0.5);
                Assert.That(Describe(), Is.Not.EqualTo(before), $"a gift of {popup}");
                if (MayCutPower())
                    return !CutPower();
            }
            else if (popup.Entity.GetAllInChildren<UISideMenuFund>().Find(fund => IsThere(fund.button) && tabsSeen.Add((fund.GetType(), 0))) is { } fund)
            {
                Tap(fund.button);
                game.Step(0.5);
            }
            else if (popup is UIPopupStartItem stall)
            {
                if (!Provide(stall))
                    return true;
            }
            else if (popup.Entity.GetAllInChildren<UIStartItemSlot>().Find(place => place.slot == 0 && IsThere(place.emptySlot.Get<Element>()!)) is { } place)
            {
                Tap(place.selectButton);
                game.Step(0.5);
            }
            else if (popup.Entity.GetAllInChildren<UITab>().Find(tab => !tab.isLock && tabsSeen.Add((popup.GetType(), tab.Id))) is { } tab)
            {
                Tap(tab);
                game.Step(0.3);
            }
            else
            {
                return true;
            }
        }
        Assert.Fail($"{game.Views.GetTopPopup()} never ends");
        return true;
    }

    private bool IsForSale(UIIAPButton sale) => IsThere(sale) && sale.button.IsInteractable && sale.Entity.GetInParents<UIStoreIAPItem>() == null
        && sale.Entity.GetInParents<UIStoreRepeatPackageItem>() is not { soldOut.Entity.ActiveSelf: true };

    private static Component? FindGift(UIPopup popup) =>
        popup.Entity.GetAllInChildren<UITrackReward>().FindLast(reward => reward.active.ActiveInHierarchy && !reward.IsAd)?.button
        ?? popup.Entity.GetAllInChildren<UIFreeItem>().Find(gift => gift.redDot.ActiveInHierarchy)?.button
        ?? (Component?)popup.Entity.GetAllInChildren<UIStoreRepeatPackageItemAds>().Find(gift => gift.redDot.ActiveInHierarchy)?.button;

    // Buys the first thing for the next run that the player can pay for; false when there is none.
    private bool Provide(UIPopupStartItem stall)
    {
        foreach (var offer in stall.Entity.GetAllInChildren<UIStartItem>())
        {
            Tap(offer.toggle);
            if (!IsThere(stall.costButton))
                continue;
            var (money, before) = (stall.costButton.ItemId, Items.GetAmount(stall.costButton.ItemId));
            Tap(stall.costButton);
            game.Step(0.3);
            Assert.That(stall.IsOpen(), Is.False, "he has bought something for the road");
            Assert.That(Items.GetAmount(money), Is.LessThan(before));
            return true;
        }
        return false;
    }

    // Buys something for money. Returns false after a power cut, which may come before or after the delivery.
    private bool Buy(UIIAPButton sale)
    {
        var before = CountPurchases();
        var where = $"{sale.Entity.GetInParents<UIPopup>()?.GetType().Name}/{sale.Entity.Parent?.Name}";
        Tap(sale.button);
        game.Step(0.2);
        while (game.Views.FindPopup<UIPopupSelectReward>() is { } choice && choice.IsOpen())
        {
            game.Step(0.2);
            Tap(choice.Entity.GetAllInChildren<UISelectItem>()[^1].toggle);
            Tap(choice.selectItem);
            game.Step(0.2);
            Tap(sale.button);
            game.Step(0.2);
        }
        var store = game.Views.FindPopup<UIPopupTestStore>()!;
        Assert.That(store.IsOpen(), $"{where} sells something");
        Tap(store.btnBuy);
        var isCut = MayCutPower();
        if (isCut && chance.Next(2) == 0)
            CutPower(isSettled: false);
        game.RunUntil(() => CountPurchases() > before, Patience);
        game.Step(2);
        Assert.That(CountPurchases(), Is.EqualTo(before + 1), where);
        if (isCut)
            CutPower();
        return !isCut;
    }

    private int CountPurchases() => PowerCut.ReadSave(folder.Path).store.storeIAPData.items.Sum(item => item.buyCount);

    private static string Describe() => string.Join(' ', Items.GetItemsInIdOrder().Select(item => $"{item.GetId()}:{item.GetAmount()}"));

    private bool MayCutPower() => chance.Next(purchasesForCut) == 0;

    /// <param name="isSettled">whether the player has all that he has paid for</param>
    private bool CutPower(bool isSettled = true)
    {
        var (now, owned, left) = (game.Runtime.Clock.UtcNow, Describe(), folder);
        folder = PowerCut.Copy(left.Path);
        game.Dispose();
        left.Dispose();
        game = new LaunchedGame(folder.Path, utcStart: now);
        WaitForMap();
        PowerCuts++;
        if (isSettled)
            Assert.That(Describe(), Is.EqualTo(owned), "after a power cut");
        return true;
    }

    private void WaitForMap()
    {
        game.RunUntil(() => game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap && IsThere(Map));
        game.Step(2);
    }

    // Goes on until everything that he has got was shown and nobody speaks any more.
    private void PressOn()
    {
        var heroes = game.Views.FindObject<UISummonHeroResult>()!;
        while (heroes.IsBusy)   // until the heroes from a package or a fund have been shown
        {
            if (IsThere(heroes) || game.Runtime.Scenes.FindAll<UIGoods>().Exists(IsThere))
                game.Runtime.Input.Tap(Key.Escape);
            game.Step(0.3);
        }
        while (game.Views.FindObject<UITutorial>()!.IsTutorialShowing())
        {
            game.Runtime.Input.Tap(Key.Escape);
            game.Step(0.3);
        }
        while (game.Runtime.Scenes.FindAll<UIGoods>().Find(IsThere) is { } goods)
        {
            game.Runtime.Input.Tap(Key.Escape);
            game.Step(0.3);
            Assert.That(IsThere(goods), Is.False);
        }
    }

    private void Leave(UIPopup popup)
    {
        game.Runtime.Input.Tap(Key.Escape);
        game.Step(0.4);
        Assert.That(popup.IsOpen(), Is.False, $"{popup} closes with one key");
        game.Step(1);   // the game may open an offer now
    }

    // Taps a control. Opens the folded menu or scrolls the list first if it cannot be seen.
    private void Tap(Component control)
    {
        if (!TestGame.CanTouch(control) && control.Entity.GetInParents<UISideMenuButtons>() is { } menu)
        {
            game.Tap(menu.more);
            game.Step(0.3);
        }
        if (!TestGame.CanTouch(control) && control.Entity.GetInParents<ScrollView>() is { } list)
        {
            list.Show(control.Entity.Get<Element>()!);
            game.Step(0.2);
        }
        Assert.That(TestGame.CanTouch(control), $"{control.Entity.Name} of {control.Entity.GetInParents<UIObject>()} lies under {game.Runtime.Interface.FindAt(TestGame.MiddleOf(control))?.Name}");
        game.Tap(control);
    }
}
