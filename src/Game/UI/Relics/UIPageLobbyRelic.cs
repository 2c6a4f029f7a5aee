using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Store;
using Game.UI.Store.Funds;
using Game.UI.Summons;
using Game.UI.Widgets;

namespace Game.UI.Relics;

/// <summary>
/// The player's relics, and the wheel at which new ones are won. A turn costs keys; every few hours one is free, and one can be paid with an advertisement.
/// </summary>
[InLobby]
public sealed class UIPageLobbyRelic : UIPage
{
    private const int FewEntries = 3;

    public required UIRelic relicPrefab;
    public required GridLayout hasRoot;
    public required Entity notHasText;
    public required GridLayout notHasRoot;
    public required UISummonButton summonRelic;
    public required UISummonFreeButton summonFreeRelic;
    public required UIBannerNoAd bannerNoAd;
    public required UISideMenuFundRelicCollection fondRelic;

    private bool isOutdated;   // whether relics or currencies have changed since the page was filled

    private static DataBase Data => DataBase.Current;

    private Cells<UIRelic> Cells => field ??= new(relicPrefab, cell => cell.OnClick += this.ShowItemInfo);

    private LobbyMode? Mode => this.GetMode<LobbyMode>();

    private static ScheduleInfoDataWrapper FreeSummon => Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic);

    protected override void Init()
    {
        base.Init();
        ViewOrder.Raise(this, ViewOrder.Backdrop);
        relicPrefab.Close();
        foreach (var list in (ReadOnlySpan<GridLayout>)[hasRoot, notHasRoot])
            list.GrowsFrom = list.Entity.Get<Element>()!.Size with { Y = 0 };   // the list grows with each row and pushes the list below it down
        Entity.Add(new SaveWatch(RefreshSummonButtons));
        Entity.Add(new ItemWatch(itemId => isOutdated |= Data.Tables.FindItem(itemId).ItemType is ItemType.Relic or ItemType.Currency));
        summonRelic.OnClick += OnSummonClicked;
        summonFreeRelic.OnClick += OnFreeSummonClicked;
        summonFreeRelic.OnDue += isDue =>
        {
            summonFreeRelic.button.ShowAsMain(isDue);
            summonRelic.button.ShowAsMain(!isDue);
            bannerNoAd.SetUp(summonFreeRelic.IsAd);   // while the page is open, a free turn of the wheel may become possible
        };
    }

    protected override void Tick(float deltaTime)
    {
        if (isOutdated && !this.GetUIManager().IsShowingNews())
            SetUp();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        summonFreeRelic.LogAdOffer();
    }

    protected override void Fill() => SetUp();

    /// <summary>Updates the buttons when the player has claimed a reward for the number of relics, which may have been keys for the wheel.</summary>
    public void RefreshFund()
    {
        fondRelic.SetUp();
        RefreshSummonButtons();
    }

    public void SetUp()
    {
        isOutdated = false;
        RefreshFund();
        Cells.Clear();
        foreach (var row in Data.Tables.GetRows<RowRelicNew>().OrderByDescending(row => GetSortKey(row.Id)).ToList())
        {
            var isFound = Data.GetLobby().GetInventory().FindItem(row.Id).IsOwned();
            Cells.Add(isFound ? hasRoot.Entity : notHasRoot.Entity).SetUp(row.Id);
        }
        hasRoot.Entity.SetActive(hasRoot.Entity.Children.Any(cell => cell.ActiveSelf));   // hidden if the player has no relics, as the empty list would leave a gap
        notHasText.SetActive(notHasRoot.Entity.Children.Any(cell => cell.ActiveSelf));
    }

    public void RefreshSummonButtons()
    {
        summonRelic.SetUp();
        RefreshFreeSummon();
    }

    /// <summary>Points at the free turn of the wheel, as part of a new player's first lesson.</summary>
    public async Task FocusFreeRelic()
    {
        await Wait.NextFrame(GetCancellationToken());
        this.GetUIManager().FindObject<UIBlocking>()?.PointAt(summonFreeRelic.Entity);
    }

    /// <summary>Called by a button in the layout file.</summary>
    public void BackToBaseCamp() => Mode?.OpenBaseCampPage();

    // The order in the list: relics that can be levelled up come first, and new ones come before older ones.
    private static int GetSortKey(int relicId)
    {
        var item = Data.GetLobby().GetInventory().FindItem(relicId);
        return (item.CanLevelUp() ? 300000 : 100000) + (item.IsNew() ? 100000 : 0) - Data.Tables.FindRelicNew(relicId).Order;
    }

    private void OnSummonClicked()
    {
        var row = Data.GetLobby().GetSummon(SummonIds.Relics).GetLevel();
        Mode?.Summon(SummonIds.Relics, 1, isCash: Data.GetLobby().GetInventory().GetAmount(row.CostItemId) == 0, isFree: false);
        summonRelic.SetUp();
    }

    private void OnFreeSummonClicked(bool viaAd)
    {
        if (viaAd)
        {
            this.GetAdService()?.ShowRewarded(AdPlacement.SummonRelic, OnRelicAdFinished);
        }
        else if (FreeSummon.GetAt() > Data.Now)
        {
            if (Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0) <= FewEntries)
                this.GetUIManager().ShowToast(RowText.GetText("NotYetTime"));
            else
                Mode?.OfferWayToKeys();
        }
        else
        {
            FreeSummon.SetAt(Data.Now.AddHours(Configs.Current.freeRelicHour));
            Mode?.Summon(SummonIds.Relics, 1, isCash: false, isFree: true);
            RefreshFreeSummon();
        }
    }

    private void OnRelicAdFinished(bool isWatched)
    {
        if (isWatched && this.GetAdService() is { } ads && ads.HasRelicAd())
        {
            ads.UseRelicAd();   // counts the advertisement first, so that it cannot bring two relics
            Mode?.Summon(SummonIds.Relics, 1, isCash: false, isFree: true);
        }
        RefreshFreeSummon();
    }

    private void RefreshFreeSummon()
    {
        summonFreeRelic.SetUp();
        bannerNoAd.SetUp(summonFreeRelic.IsAd);
    }
}
