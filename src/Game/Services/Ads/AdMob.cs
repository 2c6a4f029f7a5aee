using System.Globalization;
using Game.Services.Consent;
using Sdk.Ads.Network;
using Sdk.Analytics;

namespace Game.Services.Ads;

/// <summary>
/// Shows rewarded advertisements from a single advertising network, for a build without the service that chooses among several networks. No build uses this
/// class so far.
/// </summary>
/// <param name="network">shows the advertisements</param>
/// <param name="unitId">the network's name for the unit</param>
public sealed class AdMob(IAdNetwork network, string unitId) : Component, IAdProvider
{
    private const float SecondsBetweenLoads = 1;
    private const double SecondsForReward = 1;   // how long to wait for the reward, which may be reported after the advertisement has closed

    private AdMobState state;
    private Action<bool>? pendingDone;
    private Pace pace;

    private enum AdMobState
    {
        Init = 0,
        Wait = 1,
        Load = 2,
    }

    /// <summary>The place in the game that has asked last for an advertisement.</summary>
    public int CurrentPlacement { get; set; }

    public bool IsRewardedReady() => network.IsInitialized && network.IsReady(AdFormat.Rewarded, unitId);

    public void ShowRewarded(int placement, Action<bool> done)
    {
        Answer(false);   // ends an older request that may still wait for its answer
        (pendingDone, CurrentPlacement) = (done, placement);
        if (!IsRewardedReady() || !Try(() => network.Show(AdFormat.Rewarded, unitId)))
            EndUnseen();
    }

    public void ShowInterstitial(int placement, Action<bool> done) => done(false);

    public void ShowExtra1(int placement, Action<bool> done) => done(false);

    public void ShowExtra2(int placement, Action<bool> done) => done(false);

    public void FinishNow() => Answer(false);

    protected override void OnCreated()
    {
        network.Initialized += LoadNext;
        network.Reported += OnReported;
    }

    protected override void OnDestroyed()
    {
        network.Initialized -= LoadNext;
        network.Reported -= OnReported;
    }

    protected override void OnFrame(float frameTime)
    {
        if (state == AdMobState.Wait || !pace.IsDue(SecondsBetweenLoads))
            return;
        var before = state;
        state = AdMobState.Wait;   // set before the call, since a network may answer before the call returns
        var isAsked = Try(() =>
        {
            if (before == AdMobState.Init)
                network.Initialize([unitId]);
            else
                network.Load(AdFormat.Rewarded, unitId);
        });
        if (!isAsked)
            state = before;
    }

    private static bool Try(Action call)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[AdMob] {error.Message}");
            return false;
        }
    }

    private void LoadNext()
    {
        if (state == AdMobState.Wait)
            state = AdMobState.Load;
    }

    private void OnReported(AdReport report)
    {
        if (report.AdUnitId != unitId)
            return;
        switch (report.Moment)
        {
            case AdMoment.LoadFailed:
                LoadNext();
                break;
            case AdMoment.RewardReceived:
                Answer(true);
                break;
            case AdMoment.Hidden:
                LoadNext();
                EndWithoutReward(pendingDone).Forget();
                break;
            case AdMoment.DisplayFailed:
                EndUnseen();
                break;
            case AdMoment.RevenuePaid:
                OnAdPaid(report.Ad?.Revenue ?? 0);
                break;
        }
    }

    private void OnAdPaid(double revenue)
    {
        if (!AgreementPrefs.AllowsAdvertising || !AnalyticsServices.Current.AppsFlyer.IsInitialized)
            return;
        AnalyticsServices.Current.AppsFlyer.Report("ad revenue",
            ("monetization_network", "monetizationNetworkEx"), ("mediation_network", "GoogleAdMob"), ("currency", "USD"), ("revenue", revenue),
            ("country", network.CountryCode), ("ad_unit", unitId), ("ad_type", "RewardAd"), ("placement", CurrentPlacement.ToString(CultureInfo.InvariantCulture)));
    }

    private void EndUnseen()
    {
        LoadNext();
        Answer(false);
    }

    private async Task EndWithoutReward(Action<bool>? done)
    {
        await Wait.RealSeconds(SecondsForReward);
        if (done == pendingDone)
            Answer(false);
    }

    private void Answer(bool isEarned) => Once.Take(ref pendingDone)?.Invoke(isEarned);
}
