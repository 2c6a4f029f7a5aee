/*
 * Connects the ad network to the ad units. InitializeSDK stores the infos, subscribes to the
 * network, configures it and starts it; when the network reports that it is initialized, the units
 * are initialized and the waterfall starts. From then on each report passes through OnReported,
 * which writes a debug line, looks up the unit by its id and picks a handler by moment and format.
 * The handlers are static and keep their results in the unit, whose raised events drive the next
 * steps, while analytics and click or revenue signals go out beside them.
 */
using Engine;
using System.Globalization;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;
using Sdk.Ads.Units;

namespace Sdk.Ads.Mediation;

/// <summary>Registers the ad units with the network, and turns the network's reports into steps of the units, logs and signals.</summary>
public sealed class MaxMediationAdapter : AdMediationCenter
{
    // How long to wait after the end of an advertisement: a reward may be reported a second late, while others need only a frame.
    private const float RewardSec = 1;
    /// <summary>
    /// About one frame at 30 frames per second.
    /// </summary>
    private const float FrameSec = 0.033f;

    private AdUnitInfo[] adUnitInfos = [];

    /// <summary>
    /// For code that cannot work without a network. IsInitialized asks the helper directly instead,
    /// so that a missing network gives false and not an exception.
    /// </summary>
    private static IAdNetwork Network => QelMaxHelper.Network ?? throw new InvalidOperationException("There is no network");

    public override bool IsInitialized()
    {
        // Callers use this as a plain question, so an exception from the network is logged and
        // answered with false.
        try
        {
            return QelMaxHelper.Network?.IsInitialized ?? false;
        }
        catch (Exception error)
        {
            Log(error.Message);
            return false;
        }
    }

    /// <summary>
    /// Accepts exactly one of these four values; UNKNOWN or anything else throws.
    /// </summary>
    public override QelAdTypeBase CreateAdUnit(EAdType inAdType) => inAdType switch
    {
        EAdType.REWARDED_VIDEO => new RewardedAdUnit(),
        EAdType.INTERSTITIAL_AD => new InterstitialAdUnit(),
        EAdType.BANNER => new BannerAdUnit(),
        EAdType.APP_OPENING => new AppOpenAdUnit(),
        _ => throw new ArgumentOutOfRangeException(nameof(inAdType), inAdType, null),
    };

    public override void InitializeSDK(AdUnitInfo[] infos, string userId, string sdkKey)
    {
        adUnitInfos = infos;
        // Subscribes before Network.Initialize is called below, so that the Initialized event
        // cannot be missed even if it is raised during that call.
        Initialize();
        if (!string.IsNullOrEmpty(userId))
            Network.SetUserId(userId);
        // Reads the debug flag once; a change after this point does not reach the network from
        // here.
        Network.SetVerboseLogging(IsDebugMode);
        // OfType drops nulls, whether the info, its sheet data or the id is missing. Units with
        // "a1", null and "b2" give the ids "a1" and "b2".
        var ids = adUnitInfos.Select(info => info?.sheetData?.adUnitId).OfType<string>().ToArray();
        if (ids.Length > 0)
        {
            // The ids are joined by commas without spaces, here "a1,b2". With no ids the parameter
            // is not set at all.
            Network.SetExtraParameter("disable_b2b_ad_unit_ids", string.Join(',', ids));
            Log($"[InitializeSDK] B2B disabled for: {string.Join(',', ids)}");
        }
        Network.SetSdkKey(sdkKey);
        if (ids.Length > 0)
            Log($"[InitializeSDK] Selective Init with {ids.Length} ad units: {string.Join(", ", ids)}");
        // Comes last, after the user id, logging, parameter and key are set. Without ids it
        // receives an empty array.
        Network.Initialize(ids);
    }

    /// <summary>Starts listening to the network.</summary>
    public void Initialize()
    {
        // InitializeSDK already calls this. Another call on the same network would subscribe
        // again, and each report would then be handled twice.
        Network.Reported += OnReported;
        Network.Initialized += OnSdkInitializedEvent;
    }

    /// <summary>The short name of a format. Unknown formats count as interstitials.</summary>
    public static string GetFormatCode(AdDetails? ad)
    {
        bool Has(string word) => ad?.Format?.Contains(word, StringComparison.OrdinalIgnoreCase) == true;
        // The order matters where a word fits twice: "REWARDED_INTERSTITIAL" gives "rew" because
        // the reward is tested first. "MREC" gives "ban", and a null ad or null format gives
        // "int".
        return Has("REWARD") ? "rew" : Has("BANNER") || Has("MREC") ? "ban" : "int";
    }

    private static EAdType TypeOf(AdFormat format) => format switch
    {
        AdFormat.Rewarded => EAdType.REWARDED_VIDEO,
        AdFormat.Interstitial => EAdType.INTERSTITIAL_AD,
        AdFormat.AppOpen => EAdType.APP_OPENING,
        AdFormat.Banner => EAdType.BANNER,
        _ => EAdType.UNKNOWN,
    };

    /// <summary>
    /// Takes the country code at the time of the report, and throws when there is no network.
    /// </summary>
    private static IAdImpressionData Describe(AdDetails? ad) => new QelAdImpressionData_Max(ad, Network.CountryCode);

    private void OnSdkInitializedEvent()
    {
        Log("[OnSdkInitializedEvent] SDK initialized, starting waterfall loading");
        MaxFirebaseAnalytics.DebugLog = IsDebugMode;
        MaxFirebaseAnalytics.LogInitialized();
        // The units are initialized before the waterfall starts, since its first step is to ask
        // one of them to load.
        foreach (var unit in adUnits.Values)
            unit.Initialize();
        StartWaterfall().Forget();
    }

    private void OnReported(AdReport report)
    {
        WriteDebugLine(report);
        // Is null when the id belongs to no known unit; each handler decides what it can still do
        // then.
        var unit = GetAdUnit(report.AdUnitId);
        // Tested before the format, because payment can come with any format and the format
        // handlers have no case for it. A report of a format not listed here ends after its debug
        // line.
        if (report.Moment == AdMoment.RevenuePaid)
            OnPaid(unit, report);
        else if (report.Format == AdFormat.Rewarded)
            OnRewarded(unit, report);
        else if (report.Format is AdFormat.Interstitial or AdFormat.AppOpen)
            OnInterrupting(unit, report);
        else if (report.Format == AdFormat.Banner)
            OnBanner(unit, report);
    }

    /// <summary>
    /// Steps that change the unit need one, while displays and clicks only pass on the id and
    /// details and so are recorded without a unit too.
    /// </summary>
    private static void OnRewarded(QelAdTypeBase? unit, AdReport report)
    {
        var (id, ad) = (report.AdUnitId, report.Ad);
        switch (report.Moment)
        {
            case AdMoment.Loaded when unit != null:
                // Set before the events below, so that their listeners see the data of this load;
                // AdWaterfall.OnLoaded, for one, reads the revenue from the unit.
                unit.ImpressionData = Describe(ad);
                unit.RaiseLogState(ELogState.REWARDED_VIDEO_FILL_REQUEST);
                unit.RaiseLoaded(id);
                break;
            case AdMoment.LoadFailed when unit != null:
                unit.RaiseLoadFailed(id);
                unit.RaiseLogState(ELogState.REWARDED_VIDEO_FAILED);
                break;
            case AdMoment.Displayed:
                MaxFirebaseAnalytics.LogDisplayed(EAdType.REWARDED_VIDEO, id, ad);
                break;
            case AdMoment.DisplayFailed when unit != null:
                EndUnseen(unit);
                unit.RaiseLogState(ELogState.REWARDED_VIDEO_FAILED_TO_PLAY);
                break;
            case AdMoment.Clicked:
                MaxFirebaseAnalytics.LogClicked(EAdType.REWARDED_VIDEO, id, ad);
                QelAdSignals.RaiseAdClicked("rew");
                break;
            case AdMoment.RewardReceived when unit != null:
                MaxFirebaseAnalytics.LogRewarded(id, ad);
                // Only the reward marks a rewarded video as completed; closing it does not.
                unit.completed = true;
                unit.RaiseLogState(ELogState.REWARDED_VIDEO_REWARDED);
                break;
            case AdMoment.Hidden when unit != null:
                MaxFirebaseAnalytics.LogClose(EAdType.REWARDED_VIDEO, id, ad);
                unit.RaiseHidden(id);
                // Leaves time for a late reward. If the video is hidden at 10.0 s and the reward
                // comes at 10.6 s, completed is already true when the show is finished at 11.0 s.
                unit.FinishShowAfter(RewardSec);
                unit.RaiseLogState(ELogState.REWARDED_VIDEO_CLOSED);
                break;
        }
    }

    /// <summary>
    /// Handles interstitials and app-open advertisements, which follow the same steps and differ
    /// mainly in their log states.
    /// </summary>
    private static void OnInterrupting(QelAdTypeBase? unit, AdReport report)
    {
        var (id, ad, type) = (report.AdUnitId, report.Ad, TypeOf(report.Format));
        var isInterstitial = report.Format == AdFormat.Interstitial;
        switch (report.Moment)
        {
            case AdMoment.Loaded when unit != null:
                unit.ImpressionData = Describe(ad);
                unit.RaiseLogState(isInterstitial ? ELogState.INTERSTITIAL_AD_FILL_REQUEST : ELogState.APP_OPENING_FILL_REQUEST);
                unit.RaiseLoaded(id);
                break;
            case AdMoment.LoadFailed when unit != null:
                unit.RaiseLoadFailed(id);
                unit.RaiseLogState(isInterstitial ? ELogState.INTERSTITIAL_AD_FAILED : ELogState.APP_OPENING_FAILED);
                break;
            case AdMoment.Displayed when unit != null:
                // Records on the unit that the advertisement really appeared, which a failed
                // display never reaches.
                unit.isSeen = true;
                MaxFirebaseAnalytics.LogDisplayed(type, id, ad);
                unit.RaiseLogState(isInterstitial ? ELogState.INTERSTITIAL_AD_SHOWN : ELogState.APP_OPENING_SHOWN);
                break;
            case AdMoment.DisplayFailed when unit != null:
                EndUnseen(unit);
                break;
            case AdMoment.Clicked:
                MaxFirebaseAnalytics.LogClicked(type, id, ad);
                // App-open clicks go to analytics only; the click signal is for interstitials
                // here.
                if (isInterstitial)
                    QelAdSignals.RaiseAdClicked("int");
                break;
            case AdMoment.Hidden when unit != null:
                MaxFirebaseAnalytics.LogClose(type, id, ad);
                // There is no reward to wait for, so being closed counts as completed, and the
                // short frame delay is enough. completed is set before the show is finished, so
                // that the result is in place by then.
                unit.completed = true;
                unit.RaiseHidden(id);
                unit.FinishShowAfter(FrameSec);
                unit.RaiseLogState(isInterstitial ? ELogState.INTERSTITIAL_AD_DISMISSED : ELogState.APP_OPENING_DISMISSED);
                break;
        }
    }

    private static void OnBanner(QelAdTypeBase? unit, AdReport report)
    {
        // Unlike the other handlers, this one ignores even clicks when the unit is unknown.
        if (unit == null)
            return;
        // Other moments, such as Displayed or Hidden, change nothing for a banner.
        switch (report.Moment)
        {
            case AdMoment.Loaded:
                // The impression data is stored before the log state and the banner's own loaded
                // step, which may read it.
                unit.ImpressionData = Describe(report.Ad);
                unit.RaiseLogState(ELogState.BANNER_FILL_REQUEST);
                (unit as BannerAdUnit)?.OnBannerLoaded(report.AdUnitId);
                break;
            case AdMoment.LoadFailed:
                unit.RaiseLogState(ELogState.BANNER_FAILED);
                (unit as BannerAdUnit)?.OnBannerLoadFailed(report.AdUnitId);
                break;
            case AdMoment.Clicked:
                MaxFirebaseAnalytics.LogClicked(EAdType.BANNER, report.AdUnitId, report.Ad);
                unit.RaiseLogState(ELogState.BANNER_CLICKED);
                break;
        }
    }

    // Ends an advertisement that is used up without having been shown, so that the next one is loaded.
    private static void EndUnseen(QelAdTypeBase unit)
    {
        // Clears what an earlier show may have left, so that this one does not count as completed.
        unit.completed = false;
        // Raised although nothing was visible, because a closed advertisement is what makes the
        // waterfall restart.
        unit.RaiseHidden(unit.AdUnitId ?? "");
        unit.FinishShowAfter(FrameSec);
    }

    private static void OnPaid(QelAdTypeBase? unit, AdReport report)
    {
        if (unit == null)
            return;
        // The type comes from the unit, but the code in the signal below comes from the network's
        // format word. Without details the signal carries "int" and a revenue of 0.
        MaxFirebaseAnalytics.LogPaid(unit.AdType, report.AdUnitId, report.Ad);
        QelAdSignals.RaiseAdRevenuePaid(GetFormatCode(report.Ad), report.Ad?.Revenue ?? 0, Describe(report.Ad));
    }

    private static void WriteDebugLine(AdReport report)
    {
        var (id, isRewarded, isInterstitial) = (report.AdUnitId, report.Format == AdFormat.Rewarded, report.Format == AdFormat.Interstitial);
        // Rewarded and interstitial share the empty name, so both write "[OnAdLoadedEvent]", while
        // an app-open load writes "[OnAppOpenAdLoadedEvent]".
        var name = report.Format switch { AdFormat.AppOpen => "AppOpen", AdFormat.Banner => "Banner", _ => "" };
        // The invariant culture keeps the decimal point, so a revenue reads 0.0125 on every
        // device. Without details the id is followed by empty fields.
        var details = string.Create(CultureInfo.InvariantCulture, $"{id}, {report.Ad?.Format}, {report.Ad?.Revenue}");
        // For a failed load, rewarded units show the error message and the others the error code.
        // Moments without a matching arm, such as Displayed or a click on an interstitial, give
        // null and write nothing.
        var line = report.Moment switch
        {
            AdMoment.Loaded => $"[On{name}AdLoadedEvent]{details}",
            AdMoment.LoadFailed => $"[On{name}AdLoadFailedEvent]{id}, {(isRewarded ? report.Error.Message : report.Error.Code)}",
            AdMoment.DisplayFailed => $"[On{name}AdDisplayFailedEvent]{id}, {report.Ad?.Format}",
            AdMoment.RewardReceived => $"[OnAdReceivedRewardEvent]{details}",
            AdMoment.Hidden when isInterstitial => $"[OnAdHiddenEvent]{details}",
            AdMoment.Clicked when report.Format == AdFormat.Banner => $"[OnBannerAdClickedEvent]{id}",
            _ => null,
        };
        if (line != null)
            Log(line);
    }
}
