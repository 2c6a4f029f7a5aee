using Engine;
using Sdk.Ads.House;
using Sdk.Ads.Network;

namespace Testers.Ads;

/// <summary>An advertisement that is shown when the player comes back to the game.</summary>
internal sealed class AppOpenAd(HouseNetwork network, AdDetails details)
{
    private bool isDestroyed;

    /// <summary>Raised with the revenue in millionths of a unit of the currency, and the code of that currency.</summary>
    public event Action<long, string>? OnAdPaid;

    public event Action? OnAdImpressionRecorded;

    public event Action? OnAdClicked;

    public event Action? OnAdFullScreenContentOpened;

    public event Action? OnAdFullScreenContentClosed;

    public event Action<string>? OnAdFullScreenContentFailed;

    public string ResponseInfo => $"{details.NetworkName} {details.AdUnitId}";

    public bool CanShowAd() => !isDestroyed && network.IsReady(AdFormat.AppOpen, details.AdUnitId);

    public void Show()
    {
        network.Reported += OnReported;
        try
        {
            network.Show(AdFormat.AppOpen, details.AdUnitId);
        }
        catch (InvalidOperationException error)
        {
            OnAdFullScreenContentFailed?.Invoke(error.Message);
        }
    }

    public void Destroy()
    {
        isDestroyed = true;
        network.Reported -= OnReported;
    }

    private void OnReported(AdReport report)
    {
        switch (report.Moment)
        {
            case AdMoment.Displayed:
                OnAdFullScreenContentOpened?.Invoke();
                OnAdImpressionRecorded?.Invoke();
                break;
            case AdMoment.RevenuePaid:
                OnAdPaid?.Invoke((long)Math.Round(details.Revenue * 1_000_000), "USD");
                break;
            case AdMoment.Clicked:
                OnAdClicked?.Invoke();
                break;
            case AdMoment.Hidden:
                OnAdFullScreenContentClosed?.Invoke();
                break;
            case AdMoment.DisplayFailed:
                OnAdFullScreenContentFailed?.Invoke(report.Error.Message ?? "");
                break;
        }
    }
}

/// <summary>Stands in for the service behind <see cref="AppOpenAd"/>, with advertisements of the local network.</summary>
internal sealed class MobileAds
{
    private const float SecondsKept = 24 * 60 * 60;   // the network keeps advertisements for a day, because the panel decides when one is too old

    private readonly HouseNetwork network;
    private readonly string unitId;

    public MobileAds(string unitId)
    {
        this.unitId = unitId;
        network = new HouseNetwork(new HouseSettings { mood = HouseMood.Full, keepsSec = SecondsKept, units = [AdTestConfig.MakeAppOpen(unitId)] }, Runtime.Current.Options.RandomSeed);
        network.Initialize([unitId]);
    }

    /// <param name="done">gets the status</param>
    public async Task Initialize(Action<string> done)
    {
        await Wait.Until(() => network.IsInitialized);
        done("Ready");
    }

    /// <param name="done">gets the advertisement, or the reason why there is none</param>
    public void Load(Action<AppOpenAd?, string?> done)
    {
        network.Reported += OnReported;
        network.Load(AdFormat.AppOpen, unitId);

        void OnReported(AdReport report)
        {
            if (report.Moment is not (AdMoment.Loaded or AdMoment.LoadFailed))
                return;
            network.Reported -= OnReported;
            done(report.Ad is { } details ? new AppOpenAd(network, details) : null, report.Error.Message);
        }
    }
}
