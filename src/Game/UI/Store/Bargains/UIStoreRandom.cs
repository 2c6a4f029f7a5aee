using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Widgets;

namespace Game.UI.Store.Bargains;

/// <summary>
/// The section of the shop with today's offers, the first of which is free. The player can replace the offers a few times a
/// day.
/// </summary>
public sealed class UIStoreRandom : UIObject
{
    private const int OfferCount = 6;
    private const int AdRefreshes = 2;   // the last two replacements of the offers each day cost an advertisement

    public required Text remainText;
    public required UIStoreRandomItem itemPrefab;
    public required Button refreshButton;
    public required Text countText;
    public required Entity iconAds;

    private int shownSeconds = -1;
    private DateTime shownUntil;

    private static StoreRandomDataWrapper Offers => DataBase.Current.GetStore().GetStoreRandom();

    private Cells<UIStoreRandomItem> Cards => field ??= new(itemPrefab);

    protected override void Init()
    {
        itemPrefab.Close();
        refreshButton.Clicked += OnClickRefresh;
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var schedule = Offers.GetSchedule();
        if (schedule.IsPassed() && this.GetMode<LobbyMode>()?.MayDayBegin == true)
            DataBase.Current.GetStore().Refresh();
        if (schedule.GetAt() != shownUntil)
            SetUp();   // another view may already have replaced the offers for the new day
        var seconds = schedule.GetRemainSeconds();
        if (seconds != shownSeconds)
            remainText.Content = NumberFormat.FormatDurationInt(shownSeconds = seconds);
    }

    public void SetUp()
    {
        shownUntil = Offers.GetSchedule().GetAt();
        Cards.Clear();
        for (var i = 0; i < OfferCount; i++)
            Cards.Add().SetUp(i);
        var left = Offers.GetRefreshCount();
        refreshButton.Entity.SetActive(left > 0);
        countText.Content = $"{left}/{Configs.Current.randomStoreRefreshCount}";
        iconAds.SetActive(left > 0 && IsAdRefresh());
    }

    public void RefreshCosts()
    {
        foreach (var card in Cards)
            card.RefreshCost();
    }

    public void LogAdOffer()
    {
        if (IsAdRefresh())
            ATavrin.LogRewardedAd(AdPlacement.RandomStoreRefresh);
        if (Cards.Any(card => card.IsAdBuyShown()))
            ATavrin.LogRewardedAd(AdPlacement.RandomStoreItem);
    }

    /// <summary>Whether the next replacement of the offers costs an advertisement.</summary>
    public static bool IsAdRefresh() => Offers.GetRefreshCount() <= AdRefreshes;

    private void OnClickRefresh()
    {
        if (Offers.GetRefreshCount() < 1)
            return;
        if (IsAdRefresh())
            this.GetAdService()?.ShowRewarded(AdPlacement.RandomStoreRefresh, OnRefreshAdWatched);
        else
            Refresh("free:free");
    }

    private void OnRefreshAdWatched(bool isWatched)
    {
        if (isWatched)
            Refresh("ad:ad");
    }

    private void Refresh(string how)
    {
        Offers.Refresh(useRefreshCount: true);
        SetUp();
        TrackingEvents.LogNumberedStep(this.GetTracking(), $"random:refresh:{how}");
    }
}
