using Game.Platform.Accounts;
using Sdk.Ads;
using Sdk.Ads.Network;
using Sdk.Ads.Reports;
using Sdk.Consent;
using Sdk.Delivery;
using Sdk.Logs;

namespace Game.Services.Ads;

/// <summary>Shows advertisements through a service that chooses among several advertising networks. The service starts as soon as the player is signed in.</summary>
/// <param name="units">The advertisements that the mediation may ask the network for.</param>
public sealed class Applovin(IReadOnlyList<AdUnitSheetData> units) : SceneObject, IAdProvider
{
    private const float SecondsBetweenTries = 30;
    private const int Tries = 3;
    private const int Tier = 1;   // the tier that the log gets for every advertisement; the service chooses them by what they pay

    private readonly NetworkKeys keys = ServiceSettings.Read<NetworkKeys>("advertising");
    private readonly IAdNetwork network = QelMaxHelper.Network ?? throw new InvalidOperationException("There is no network");
    private int lastPlacement;
    private bool isSeen;   // whether the player has seen anything since the last request

    /// <summary>Shows the advertisement that pays best. If that cannot be shown, tries another one of the same kind.</summary>
    public void ShowRewarded(int placement, Action<bool> done) => ShowCompeting(EAdType.REWARDED_VIDEO, placement, isShown =>
    {
        if (isShown)
            this.GetService<UserState>()?.ScheduleTypeCheck();
        done(isShown);
    });

    public void ShowInterstitial(int placement, Action<bool> done) => ShowCompeting(EAdType.INTERSTITIAL_AD, placement, done);

    public void ShowExtra1(int placement, Action<bool> done) => done(false);

    public void ShowExtra2(int placement, Action<bool> done) => done(false);

    public void FinishNow() => QelMaxHelper.FinishShows();

    protected override void Init()
    {
        network.Reported += OnReported;
        QelMaxHelper.SetTestDevices(keys.testDevices);
        InMobiSignals.Initialize();
    }

    protected override void Release()
    {
        base.Release();
        network.Reported -= OnReported;
    }

    protected override void OnStart() => InitializeMaxSdk().Forget();

    private void OnReported(AdReport report)
    {
        isSeen |= report.Moment == AdMoment.Displayed;
        AdRevenue.Report(report, lastPlacement, network.CountryCode);
    }

    private void ShowCompeting(EAdType type, int placement, Action<bool> done)
    {
        if (!QelMaxHelper.IsInitialized())
        {
            done(false);
            return;
        }
        (isSeen, lastPlacement) = (false, placement);
        QelMaxHelper.ShowByRevenue(type, placement, Tier, result =>
        {
            if (result == EResult.SHOWN_SUCCESS || isSeen)
                done(result == EResult.SHOWN_SUCCESS);
            else
                ShowDirect(type, placement, done);
        });
    }

    private static void ShowDirect(EAdType type, int placement, Action<bool> done)
    {
        if (QelMaxHelper.IsInitialized() && QelMaxHelper.IsAdReady(type))
            QelMaxHelper.ShowAd(type, type, placement, Tier, result => done(result == EResult.SHOWN_SUCCESS));
        else
            done(false);
    }

    private async Task InitializeMaxSdk()
    {
        if (QelMaxHelper.IsInitialized())
            return;
        QelMaxHelper.SetWaterfallConfig(SecondsBetweenTries, Tries, enabled: true);
        await Wait.Until(() => AuthService.IsSignedIn, GetCancellationToken());
        await Wait.ForTime(GetCancellationToken());
        PrivacyConsent.lastCanRequestAds = QelAdMediationNativeManager.Instance.CanRequestAds();
        QelMaxHelper.Initialize(units, AuthService.UserId, keys.sdkKey, debugMode: false);
        var (logs, isForTesters) = (LogSettings.Instance, Runtime.Current.Options.IsForTesters);
        var (collector, gameCode) = isForTesters ? (logs.developmentCollector, logs.developmentGameCode) : (logs.liveCollector, logs.gameCode);
        if (collector.Length > 0)   // without the address of a log server there is nobody to report to
            QelMaxHelper.InitializeAdLog(() => AuthService.UserId, () => "1", gameCode, isService: !isForTesters);
    }

    /// <summary>The game's keys for the advertising network. The stand-in that replaces the network on this machine needs none.</summary>
    private sealed class NetworkKeys
    {
        public string sdkKey = "";
        public string[] testDevices = [];
    }
}
