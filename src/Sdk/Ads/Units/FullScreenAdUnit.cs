using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Sdk.Ads.Units;

/// <summary>An ad unit whose advertisements fill the screen.</summary>
/// <param name="format">the format for the network</param>
/// <param name="signal">the short name of the format for <see cref="QelAdSignals"/>, raised before each load; null for none</param>
/// <param name="loads">the step to log when an advertisement is requested</param>
/// <param name="plays">the step to log when an advertisement starts</param>
public abstract class FullScreenAdUnit(AdFormat format, string? signal, ELogState loads, ELogState plays) : QelAdTypeBase
{
    private const string RetryKey = "disable_auto_retries";

    private string Id => AdUnitId ?? "";

    /// <summary>Switches off the network's own retries after a failed load, because the waterfall tries again.</summary>
    public override void Initialize()
    {
        Try(() => Network.SetExtraParameter(format, Id, RetryKey, "true"));
        Log($"{AdUnitId}, {RetryKey}: true");
    }

    public override bool IsReady()
    {
        var isReady = false;
        return Try(() => isReady = Network.IsReady(format, Id)) && isReady;
    }

    public override void Load()
    {
        if (signal != null)
            QelAdSignals.RaiseBeforeAdLoad(signal);
        if (Try(() => Network.Load(format, Id)))
            RaiseLogState(loads);
        else
            RaiseLoadFailed(Id);   // the call itself has failed, so the network will not report anything
    }

    public override bool Show() => Try(() =>
    {
        MaxFirebaseAnalytics.LogShow(AdType, AdUnitId, placementId);
        Network.Show(format, Id);
        RaiseLogState(plays);
    }, "[ShowAd] ");
}

public sealed class RewardedAdUnit() : FullScreenAdUnit(AdFormat.Rewarded, "rew",
    ELogState.REWARDED_VIDEO_FILL_REQUEST, ELogState.REWARDED_VIDEO_PLAYED);

public sealed class InterstitialAdUnit() : FullScreenAdUnit(AdFormat.Interstitial, "int",
    ELogState.INTERSTITIAL_AD_FILL_REQUEST, ELogState.INTERSTITIAL_AD_PLAYED);

public sealed class AppOpenAdUnit() : FullScreenAdUnit(AdFormat.AppOpen, null,
    ELogState.APP_OPENING_FILL_REQUEST, ELogState.APP_OPENING_PLAYED);
