/*
 * Takes one banner through creation, loading, showing, hiding and removal, and reports when an
 * advertisement counts as seen. Load has to come first, because the methods that show or hide the
 * banner leave the network alone until created is set. Results of loading come in through
 * OnBannerLoaded and OnBannerLoadFailed. Show serves a ShowAd request of the base class, while
 * ShowBanner and HideBanner switch visibility without such a request and keep the flags for
 * counting.
 */
using Engine;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Sdk.Ads.Units;

/// <summary>
/// The banner at the lower edge of the screen. The network changes its advertisements by itself. Each counts as seen once, as soon as it is
/// loaded and visible.
/// </summary>
public sealed class BannerAdUnit : QelAdTypeBase
{
    private bool created;
    private bool loaded;
    private bool visibleRequested;
    private bool pendingShowLog;
    private bool freshLoad;   // loaded, but not counted as seen yet

    private string Id => AdUnitId ?? "";

    public override void Release()
    {
        base.Release();
        DestroyBanner();
    }

    public override void Initialize()
    {
        created = loaded = visibleRequested = pendingShowLog = false;
        Log($"{AdUnitId}, using Max SDK default behavior");
    }

    public override bool IsReady() => loaded;

    public override void Load() => Try(() =>
    {
        // A banner outlives a failed load, so a retry only repeats the request below.
        if (!created)
        {
            Network.CreateBanner(Id);
            Network.SetBannerBackground(Id, Color.Clear);
            created = true;
        }
        if (!loaded)
            Network.Load(AdFormat.Banner, Id);
        RaiseLogState(ELogState.BANNER_FILL_REQUEST);
    });

    /// <summary>
    /// ShowAd calls this after IsReady. If nothing else ends the request, EndWhenLost does so after
    /// 10 seconds, and isSeen turns the answer into SHOWN_SUCCESS. An exception in here makes it
    /// SHOWN_FAILED.
    /// </summary>
    public override bool Show()
    {
        if (!created)
        {
            LogError("[ShowAd] Banner not created");
            return false;
        }
        return Try(() =>
        {
            MaxFirebaseAnalytics.LogShow(AdType, AdUnitId, placementId);
            Network.Show(AdFormat.Banner, Id);
            isSeen = true;   // a banner counts as seen at once, because nothing reports its end
            RaiseLogState(ELogState.BANNER_SHOWN);
        }, "[ShowAd] ");
    }

    public void ShowBanner()
    {
        if (!created)
            return;
        // Has to run before visibleRequested changes: only the step from hidden to visible sets
        // the flag.
        pendingShowLog |= !visibleRequested;
        visibleRequested = true;
        Try(() =>
        {
            Network.Show(AdFormat.Banner, Id);
            // An advertisement that was loaded while hidden is counted here. Hiding and showing it
            // again only writes a log line, until another load sets freshLoad.
            if (freshLoad)
                CountAsSeen("SHOW_LOG");
            else
                Engine.Log.Info($"[QelBanner][SHOW] visible requested without new load | loaded={loaded} place={placementId} adUnitId={AdUnitId}");
        }, "[ShowBanner] ");
    }

    public void HideBanner()
    {
        if (!created)
            return;
        visibleRequested = pendingShowLog = false;
        Try(() =>
        {
            MaxFirebaseAnalytics.LogClose(AdType, AdUnitId, null);
            Network.HideBanner(Id);
        }, "[HideBanner] ");
    }

    public void DestroyBanner()
    {
        if (!created)
            return;
        Try(() => Network.DestroyBanner(Id), "[DestroyBanner] ");
        // Reached even when the network call throws, because Try catches the exception; the next
        // Load then creates a new banner.
        created = loaded = visibleRequested = pendingShowLog = false;
    }

    public void OnBannerLoaded(string id)
    {
        // Set before RaiseLoaded, so that its listeners already find IsReady true.
        loaded = freshLoad = true;
        RaiseLoaded(id);
        Engine.Log.Info($"[QelBanner][LOADED] visibleRequested={visibleRequested} pendingShowLog={pendingShowLog} {Describe()}");
        if (visibleRequested)
            CountAsSeen("REFRESH_LOG");
    }

    public void OnBannerLoadFailed(string id)
    {
        loaded = false;
        RaiseLoadFailed(id);
    }

    private void CountAsSeen(string what)
    {
        // Cleared before the events are raised, so that a listener that calls ShowBanner doesn't
        // count the same load again.
        pendingShowLog = freshLoad = false;
        Engine.Log.Info($"[QelBanner][{what}] evt=p,r {Describe()}");
        RaiseLogState(ELogState.BANNER_EXPOSED);
        RaiseLogState(ELogState.BANNER_SHOWN);
    }

    private string Describe() => $"place={placementId} placeType={placementType} tier={tier} adUnitId={AdUnitId}";
}
