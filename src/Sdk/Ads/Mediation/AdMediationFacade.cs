/*
 * Gives the game a single instance that forwards its calls to the AdMediationCenter created in
 * Initialize. Until then center is null: queries answer false, the show calls with a callback
 * report NO_INITIALIZED_SDK, and a waterfall config is held back for later. Reports run the other
 * way: the center raises SendAdLogListener, and SendAdLogToServer filters the event, passes it to
 * the log helper and raises AdEvent for the game. Reset drops the instance and its listeners, so
 * the next use starts without a center.
 */
using System.Globalization;
using Engine;
using Sdk.Ads.Reports;
using Sdk.Ads.Units;

namespace Sdk.Ads.Mediation;

/// <summary>Called with each step in the life of each advertisement. Types are given as numbers.</summary>
public delegate void AdEventListener(int adType, string eventCode, int placementId, int tier, string adUnitId, int placementType, IAdImpressionData? impression);

/// <summary>Base class for what a game can change about the mediation.</summary>
public abstract class AdMediationFacadeBase
{
    protected AdMediationCenter? center;
    /// <summary>
    /// Holds a value only while center is null; Initialize hands it over and clears it.
    /// </summary>
    protected WaterfallConfig? pendingWaterfallConfig;

    public abstract void SendAdLogToServer(EAdType inAdType, string inAdEvt, int inPlacementId, int inTier, string adUnitId,
        EAdType inPlacementType, IAdImpressionData? inImpressionData);

    /// <summary>
    /// Initialize gives this method to each ad unit as its showCondition, together with the two
    /// hooks below.
    /// </summary>
    public virtual bool CheckShowCondition(int placementId) => true;

    public virtual void OnBeforeShow(int placementId) { }

    public virtual void OnAfterShow(int placementId) { }
}

/// <summary>The way into the mediation, which chooses the advertisements. All calls are safe, even before <see cref="Initialize"/>.</summary>
public sealed class AdMediationFacade : AdMediationFacadeBase
{
    private static AdMediationFacade? instance;

    public static AdMediationFacade Instance => instance ??= new AdMediationFacade();

    public static event AdEventListener? AdEvent;

    public void SetWaterfallConfig(WaterfallConfig config)
    {
        if (center == null)
            pendingWaterfallConfig = config;
        else
            center.SetWaterfallConfig(config);
    }

    /// <summary>
    /// The id goes straight to the network and is not stored here, so without a network the call
    /// has no effect. Initialize takes its own userId.
    /// </summary>
    public void SetUserId(string userId)
    {
        if (!string.IsNullOrEmpty(userId))
            QelMaxHelper.Network?.SetUserId(userId);
    }

    public void Initialize<TCenter>(IReadOnlyList<AdUnitSheetData> inSheetDatas, string userId, string sdkKey)
        where TCenter : AdMediationCenter, new()
    {
        // Only the first call counts. A later one leaves the sheet data, user id, key and center
        // type of the first in place.
        if (center != null)
            return;
        center = new TCenter();
        // The center gets the waiting config before its own Initialize runs, so it does not start
        // with other retry settings first.
        if (pendingWaterfallConfig != null)
            center.SetWaterfallConfig(pendingWaterfallConfig);
        pendingWaterfallConfig = null;
        var infos = inSheetDatas.Select(sheetData => new AdUnitInfo
        {
            sheetData = sheetData,
            showCondition = CheckShowCondition,
            onBeforeShow = OnBeforeShow,
            onAfterShow = OnAfterShow,
        });
        // The query above is lazy; spreading it into an array here runs it once, so the center
        // receives one fixed AdUnitInfo per sheet row.
        center.Initialize([.. infos], userId, sdkKey);
        center.SendAdLogListener += SendAdLogToServer;
    }

    public bool IsInitialized() => center?.IsInitialized() ?? false;

    public bool IsAdReady(EAdType adTypes) => center?.IsAdReady(adTypes) ?? false;

    public bool IsAdReadyAtTier(EAdType adTypes, int tier) => center?.IsAdReadyAtTier(adTypes, tier) ?? false;

    public void SendExposureLog(EAdType adType, int placementId, int tier) => center?.SendExposureLog(adType, placementId, tier);

    /// <summary>
    /// Without a center the callback runs at once, before this method returns.
    /// </summary>
    public void ShowByRevenue(EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (center == null)
            callback?.Invoke(EResult.NO_INITIALIZED_SDK);
        else
            center.ShowByRevenue(placementType, placementId, tier, callback);
    }

    public void ShowAd(EAdType adTypes, EAdType placementType, int placementId, int tier, Action<EResult>? callback)
    {
        if (center == null)
            callback?.Invoke(EResult.NO_INITIALIZED_SDK);
        else
            center.ShowAd(adTypes, placementType, placementId, tier, callback);
    }

    public void ShowBanner(int placementId, EAdType placementType, int tier) => center?.ShowBanner(placementId, placementType, tier);

    public void HideBanner() => center?.HideBanner();

    /// <inheritdoc cref="AdMediationCenter.FinishShows"/>
    public void FinishShows() => center?.FinishShows();

    /// <summary>
    /// Both flags are static, so this works before Initialize, and Reset leaves them as they are.
    /// MaxMediationAdapter copies its flag to the network only during InitializeSDK, so set it
    /// earlier to get verbose network logs.
    /// </summary>
    public void SetDebugMode(bool value) => AdMediationCenter.IsDebugMode = QelAdTypeBase.IsDebugMode = value;

    /// <summary>
    /// Until the helper counts as initialized, SendAdLogToServer skips the server and only raises
    /// AdEvent.
    /// </summary>
    public void InitializeAdLog(Func<string> getUserId, Func<string> getUserTier, int appId, bool isService) =>
        QelAdLogHelper.Instance.Initialize(getUserId, getUserTier, "a", appId, isService);

    /// <summary>
    /// The code is compared without regard to case but passed on unchanged. Outside debug mode "L"
    /// returns early and reaches neither the server nor AdEvent.
    /// </summary>
    public override void SendAdLogToServer(EAdType inAdType, string inAdEvt, int inPlacementId, int inTier, string adUnitId,
        EAdType inPlacementType, IAdImpressionData? inImpressionData)
    {
        // Loads ("l") and failures ("f") are only reported in debug mode.
        if (inAdEvt.ToLowerInvariant() is "f" or "l" && !AdMediationCenter.IsDebugMode)
            return;
        if (QelAdLogHelper.Instance.IsInitialized())
        {
            var place = inPlacementId.ToString(CultureInfo.InvariantCulture);
            // The sending is not awaited, so the listeners below do not wait for the server.
            QelAdLogHelper.Instance.SendAdsLog(inAdType, inAdEvt, place, adUnitId, inPlacementType, inImpressionData?.ToJson()).Forget();
        }
        try
        {
            AdEvent?.Invoke((int)inAdType, inAdEvt, inPlacementId, inTier, adUnitId, (int)inPlacementType, inImpressionData);
        }
        catch (Exception error)
        {
            Log.Error("[QelAdMediation] A listener fails", error);   // a failing listener must not disturb the advertisement that is being shown
        }
    }

    internal static void Reset()
    {
        (instance, AdEvent) = (null, null);
        QelAdLogHelper.Reset();
    }
}
