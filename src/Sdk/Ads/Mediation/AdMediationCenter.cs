/*
 * Connects the game's requests for advertisements with the ad units and the waterfall that refills
 * them. Initialize creates the units, subscribes to their events, builds the waterfall and only
 * then starts the network; StartWaterfall begins loading afterwards. From then on control runs in
 * a circle: the waterfall requests a load, the unit reports success, failure or closing, and the
 * report goes back to the waterfall. The show methods pick among the ready units by revenue, and
 * log events from the units leave through SendAdLogListener.
 */
using System.Globalization;
using Engine;
using Sdk.Ads.Reports;
using Sdk.Ads.Units;

namespace Sdk.Ads.Mediation;

/// <summary>Called with each step in the life of each advertisement.</summary>
public delegate void SendAdLogToServerDelegate(EAdType inAdType, string inAdEvt, int inPlacementId, int inTier, string adUnitId,
    EAdType inPlacementType, IAdImpressionData? inImpressionData);

/// <summary>
/// Holds the ad units, keeps them filled with the help of the waterfall, which asks them in the order of their price, and shows for each request the loaded
/// advertisement that pays best.
/// </summary>
public abstract class AdMediationCenter
{
    /// <summary>
    /// Static, so it is shared by all centers and survives a repeated Initialize. It is created
    /// again only if it no longer exists.
    /// </summary>
    private static QelRequestCoroutine? host;

    /// <summary>The ad units by id, in the order in which the game lists them.</summary>
    protected readonly OrderedDictionary<string, QelAdTypeBase> adUnits = [];

    private AdWaterfall? waterfall;
    /// <summary>
    /// Read once, when Initialize creates the waterfall, so it has to be set before that. Without
    /// it, a default configuration is used.
    /// </summary>
    private WaterfallConfig? waterfallConfig;

    public event SendAdLogToServerDelegate? SendAdLogListener;

    public static bool IsDebugMode { get; set; }

    public abstract bool IsInitialized();

    public abstract void InitializeSDK(AdUnitInfo[] infos, string userId, string sdkKey);

    /// <summary>
    /// For BANNER this has to return a BannerAdUnit, because FindBanner casts to that type and the
    /// banner methods do nothing when the cast gives null.
    /// </summary>
    public abstract QelAdTypeBase CreateAdUnit(EAdType inAdType);

    public void SetWaterfallConfig(WaterfallConfig config) => waterfallConfig = config;

    public void Initialize(AdUnitInfo[] inQelAdInfoArr, string userId, string sdkKey)
    {
        if (IsInitialized())
            return;
        if (!host.Exists())
            host = QelRequestCoroutine.Create("QelAdMediationCenter");
        // A second call before the network is ready still finds the units of the first. They are
        // released while the dictionary can still reach them, and it is emptied because adding the
        // same id twice would throw.
        foreach (var unit in adUnits.Values)
            unit.Release();
        adUnits.Clear();
        foreach (var info in inQelAdInfoArr)
        {
            // An entry without sheet data gets no unit, but InitializeSDK still receives the whole
            // array.
            if (info?.sheetData != null)
                AddAdUnit(info, info.sheetData);
        }
        // The waterfall needs the filled dictionary, and it has to exist before the network
        // starts, since FindWaterfall would drop any report that came earlier.
        CreateWaterfall();
        InitializeSDK(inQelAdInfoArr, userId, sdkKey);
    }

    public QelAdTypeBase? GetAdUnit(string adUnitId) => adUnits.GetValueOrDefault(adUnitId);

    /// <summary>Starts loading, once the network is ready.</summary>
    public async Task StartWaterfall()
    {
        if (waterfall is not { IsEnabled: true } started)
            return;
        // Each type is listed once, however many units it has. The array fixes the list before the
        // waits below, during which the dictionary could change. Banners are left out because
        // LoadBanner loads them directly.
        var types = adUnits.Values.Select(unit => unit.AdType).Where(type => type != EAdType.BANNER).Distinct().ToArray();
        if (types.Length > 0)
            LogTrace($"SDK 초기화 완료 | 워터폴 시작 | 타입: {string.Join(", ", types)}");
        foreach (var type in types)
        {
            await Wait.ForTime();
            started.Start(type, false);
        }
        LoadBanner();
    }

    public bool IsAdReady(EAdType adTypes) =>
        IsInitialized() && adUnits.Values.Any(unit => unit.AdType.IsWithin(adTypes) && unit.IsReady());

    public bool IsAdReadyAtTier(EAdType adTypes, int tier) => IsInitialized() && FindAdUnit(adTypes, tier)?.IsReady() == true;

    /// <summary>Logs that a placement is offered to the player, whether or not an advertisement is loaded.</summary>
    public void SendExposureLog(EAdType adType, int placementId, int tier)
    {
        // Only a single type matches here. A banner or a combination of types gives null, and then
        // no event is sent.
        ELogState? state = adType switch
        {
            EAdType.REWARDED_VIDEO => ELogState.REWARDED_VIDEO_EXPOSED,
            EAdType.INTERSTITIAL_AD => ELogState.INTERSTITIAL_AD_EXPOSED,
            EAdType.PARTNER_BANNER => ELogState.PARTNER_BANNER_EXPOSED,
            EAdType.APP_OPENING => ELogState.APP_OPENING_EXPOSED,
            _ => null,
        };
        // No unit has been chosen at this point, so the event carries an empty unit id and no
        // impression data.
        if (state is { } exposed)
            SendAdLog(adType, exposed, placementId, tier, "", adType, null);
        else if (adType == EAdType.BANNER)
            LogTrace($"배너 지면 노출 로그 스킵 | placementId={placementId} | tier={tier}");
    }

    /// <summary>
    /// Shows the loaded advertisement that pays best. Where the player is to earn a reward, this can also be an interstitial, which usually gives none.
    /// </summary>
    public void ShowByRevenue(EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (!IsInitialized())
        {
            callback?.Invoke(EResult.NO_INITIALIZED_SDK);
            return;
        }
        // With a rewarded video at $0.01 and an interstitial at $0.02 ready, a rewarded placement
        // shows the interstitial. The placement type passed on stays REWARDED_VIDEO, so the log
        // can tell the two apart.
        var types = placementType == EAdType.REWARDED_VIDEO ? placementType | EAdType.INTERSTITIAL_AD : placementType;
        var candidates = FindReady(types);
        if (candidates.Length > 1)
            LogTrace($"경쟁 시작 | {placementType} 지면 | {string.Join(" vs ", candidates.Select(Describe))}");
        if (candidates.Length == 0)
        {
            LogTrace($"경쟁 실패 | {placementType} 지면 | 로드된 광고 없음");
            // The waterfall is told the widened types, so for a rewarded placement it also learns
            // that an interstitial was missing.
            waterfall?.OnMissed(types);
            callback?.Invoke(EResult.NO_FILLED);
            return;
        }
        // FindReady counts a unit without impression data as -1, so revenues of 0.02, 0 and none
        // are ranked in that order.
        var winner = candidates[0];
        LogTrace($"경쟁 승자 | {placementType} 지면 | {winner.AdType} | {TierOf(winner)} 단가 | Revenue: {RevenueOf(winner)}");
        LogFirstShow();
        LogTrace($"광고 로그 지면 | actualType={winner.AdType} | placementType={placementType} | placementId={placementId} | tier={tier}");
        winner.ShowAd(placementId, placementType, tier, callback);
    }

    /// <summary>Shows the loaded advertisement that pays best among those of the given types.</summary>
    public void ShowAd(EAdType adTypes, EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (!IsInitialized())
        {
            callback?.Invoke(EResult.NO_INITIALIZED_SDK);
            return;
        }
        // Unlike ShowByRevenue, this looks only at the types given and never adds interstitials
        // for a rewarded placement.
        if (FindReady(adTypes) is not [var winner, ..])
        {
            waterfall?.OnMissed(adTypes);
            callback?.Invoke(EResult.NO_FILLED);
            return;
        }
        LogTrace($"광고 선택 | {adTypes} | {TierOf(winner)} 단가 | Revenue: {RevenueOf(winner)}");
        LogFirstShow();
        winner.ShowAd(placementId, placementType, tier, callback);
    }

    /// <summary>Shows the banner for a placement; 0 stands for the placement that it had before.</summary>
    public void ShowBanner(int placementId, EAdType placementType, int tier)
    {
        if (!IsInitialized() || FindBanner() is not { } banner)
            return;
        // The three values change together and before the banner is shown, because
        // OnAdUnitLogState reads them from the unit for each event it logs.
        if (placementId > 0)
            (banner.placementId, banner.placementType, banner.tier) = (placementId, placementType, tier);
        banner.ShowBanner();
        LogTrace("배너 보이기");
    }

    public void HideBanner()
    {
        if (!IsInitialized() || FindBanner() is not { } banner)
            return;
        banner.HideBanner();
        LogTrace("배너 숨기기");
    }

    /// <summary>Answers all open requests for advertisements, because the program ends.</summary>
    public void FinishShows()
    {
        // Banners are left out because ShowBanner takes no callback, so nobody waits for an answer
        // from them.
        foreach (var unit in adUnits.Values.Where(unit => unit.AdType != EAdType.BANNER))
            unit.FinishUntold();
    }

    public static string GetEventCode(ELogState state) => AdEvent.CodeOf(state);

    internal static void LogTrace(string text) => Engine.Log.Info($"<color=#00FF00>[Qel]</color> {text}");

    /// <summary>
    /// Writes only in debug mode, whereas LogTrace always writes. The engine's class needs its full
    /// name here, because plain Log means this method.
    /// </summary>
    protected static void Log(string inParam)
    {
        if (IsDebugMode)
            Engine.Log.Info($"[QelAdMediation]{inParam}");
    }

    /// <summary>
    /// A unit without sheet data gets -1, which keeps it apart from tier 0.
    /// </summary>
    private static int TierNumberOf(QelAdTypeBase unit) => unit.info?.sheetData?.tier ?? -1;

    private static EWaterfallTier TierOf(QelAdTypeBase unit) => (EWaterfallTier)TierNumberOf(unit);

    private static string RevenueOf(QelAdTypeBase unit) =>
        string.Create(CultureInfo.InvariantCulture, $"${unit.ImpressionData?.GetRevenue() ?? 0:F6}");

    /// <summary>
    /// Shows -1 for missing impression data, the value that FindReady sorts by, so that it differs
    /// from a revenue of zero. RevenueOf shows 0 in that case.
    /// </summary>
    private static string Describe(QelAdTypeBase unit) =>
        string.Create(CultureInfo.InvariantCulture, $"{unit.AdType}({TierOf(unit)})=${unit.ImpressionData?.GetRevenue() ?? -1:F4}");

    /// <summary>
    /// Both show methods call this once they have a winner, so a request that finds nothing does
    /// not use up the one log entry that the flag allows.
    /// </summary>
    private static void LogFirstShow()
    {
        if (QelMaxHelper.cooldownLogged)
            return;
        QelMaxHelper.cooldownLogged = true;
        MaxFirebaseAnalytics.LogExposeCooldown();
    }

    private void AddAdUnit(AdUnitInfo info, AdUnitSheetData sheetData)
    {
        var unit = CreateAdUnit(sheetData.adType);
        // Ids must be unique: a repeated one throws here, which ends Initialize before the network
        // is started.
        adUnits.Add(sheetData.adUnitId, unit);
        unit.SetQelAdInfo(info);
        unit.LogStateRaised += OnAdUnitLogState;
        unit.Loaded += OnAdUnitLoaded;
        unit.LoadFailed += OnAdUnitLoadFailed;
        unit.Hidden += OnAdUnitHidden;
    }

    private void CreateWaterfall()
    {
        waterfall = new AdWaterfall();
        waterfall.Initialize(waterfallConfig ?? new WaterfallConfig(), adUnits, host);
        waterfall.LoadRequested += OnLoadRequested;
    }

    private void LoadBanner()
    {
        if (FindBanner() is not { } banner)
            return;
        banner.Load();
        LogTrace("배너 로드 요청 (Max SDK 기본 동작)");
    }

    /// <summary>
    /// Takes the first banner in the game's list; any further ones are not used by the banner
    /// methods.
    /// </summary>
    private BannerAdUnit? FindBanner() => adUnits.Values.FirstOrDefault(unit => unit.AdType == EAdType.BANNER) as BannerAdUnit;

    /// <summary>
    /// Where several units match, the first in the game's list decides, even if it is not ready and
    /// a later one is.
    /// </summary>
    private QelAdTypeBase? FindAdUnit(EAdType adTypes, int tier) =>
        adUnits.Values.FirstOrDefault(unit => unit.AdType.IsWithin(adTypes) && TierNumberOf(unit) == tier);

    // The units with a loaded advertisement, the one that pays best first. Units that pay the same are in the order in which the game lists them.
    private QelAdTypeBase[] FindReady(EAdType adTypes) =>
    [
        .. adUnits.Values.Where(unit => unit.AdType.IsWithin(adTypes) && unit.IsReady())
            .OrderByDescending(unit => unit.ImpressionData?.GetRevenue() ?? -1),
    ];

    private void OnLoadRequested(string adUnitId)
    {
        // Ignores unknown ids, and does not ask a unit to load while it still has an advertisement
        // to show.
        if (GetAdUnit(adUnitId) is { } unit && !unit.IsReady())
            unit.Load();
    }

    // The waterfall that keeps a unit filled; null for a banner, which loads its next advertisement itself.
    private AdWaterfall? FindWaterfall(string adUnitId) =>
        GetAdUnit(adUnitId) is { } unit && unit.AdType != EAdType.BANNER ? waterfall : null;

    /// <summary>
    /// This report and the two below reach the waterfall only for known units that are not banners;
    /// others are dropped.
    /// </summary>
    private void OnAdUnitLoaded(string adUnitId) => FindWaterfall(adUnitId)?.OnLoaded(adUnitId);

    private void OnAdUnitLoadFailed(string adUnitId) => FindWaterfall(adUnitId)?.OnLoadFailed(adUnitId);

    private void OnAdUnitHidden(string adUnitId) => FindWaterfall(adUnitId)?.OnAdClosed(adUnitId);

    private void OnAdUnitLogState(QelAdTypeBase unit, ELogState state) =>
        SendAdLog(unit.AdType, state, unit.placementId, unit.tier, unit.AdUnitId ?? "", unit.placementType, unit.ImpressionData);

    private void SendAdLog(EAdType adType, ELogState state, int placementId, int tier, string adUnitId, EAdType placementType, IAdImpressionData? impression)
    {
        // The listener gets the code, placement, tier and impression that AdEvent.Of returns, not
        // those passed in. The ad type, unit id and placement type go through unchanged.
        var sent = AdEvent.Of(state, placementId, tier, impression);
        SendAdLogListener?.Invoke(adType, sent.Code, sent.PlacementId, sent.Tier, adUnitId, placementType, sent.Impression);
    }
}
