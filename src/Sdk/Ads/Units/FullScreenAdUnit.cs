using Sdk.Ads.Network;
using Sdk.Ads.Reports;

namespace Sdk.Ads.Units;

/// <summary>An advertisement that has the whole screen to itself.</summary>
/// <param name="format">What the network calls it.</param>
/// <param name="signal">What is told to those who price the next one, before it is loaded; null tells nobody.</param>
/// <param name="loads">Logged when it is asked for.</param>
/// <param name="plays">Logged when it starts.</param>
public abstract class FullScreenAdUnit(AdFormat format, string? signal, ELogState loads, ELogState plays) : QelAdTypeBase
{
    private const string RetryKey = "disable_auto_retries";

    private string Id => AdUnitId ?? "";

    /// <summary>What fails to load is tried again by the waterfall alone.</summary>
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
            RaiseLoadFailed(Id);   // no other report will come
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
