using Engine;

namespace Sdk.Ads.Network;

/// <summary>
/// Who shows advertisements in the end, and pays for them. It is called and answers on the main thread, and while one fills the
/// screen the game stands still behind it (<see cref="IInterlude"/>).
/// </summary>
public interface IAdNetwork
{
    /// <summary>Raised once, some time after <see cref="Initialize"/>.</summary>
    event Action? Initialized;

    event Action<AdReport>? Reported;

    bool IsInitialized { get; }

    /// <summary>Of two letters, as the network takes it; empty when it does not know.</summary>
    string CountryCode { get; }

    // What it has to know before it is initialised.
    void SetHasUserConsent(bool value);

    void SetDoNotSell(bool value);

    void SetTestDevices(IReadOnlyList<string> advertisingIds);

    void SetUserId(string userId);

    void SetSdkKey(string key);

    void SetExtraParameter(string key, string value);

    /// <param name="adUnitIds">Only these are used; without any, all that the network knows.</param>
    void Initialize(IReadOnlyList<string> adUnitIds);

    void SetExtraParameter(AdFormat format, string adUnitId, string key, string value);

    bool IsReady(AdFormat format, string adUnitId);

    /// <summary>Exactly one report follows: loaded, or why not.</summary>
    void Load(AdFormat format, string adUnitId);

    /// <summary>
    /// A report follows that it is displayed or could not be, and after the first one that it is hidden again. A reward comes
    /// before that or within a second after it.
    /// </summary>
    void Show(AdFormat format, string adUnitId);

    /// <summary>Makes the strip at the lower edge of the screen, still hidden.</summary>
    void CreateBanner(string adUnitId);

    void SetBannerBackground(string adUnitId, Color color);

    void HideBanner(string adUnitId);

    void DestroyBanner(string adUnitId);

    void SetVerboseLogging(bool value);

    void SetCreativeDebuggerEnabled(bool value);

    /// <summary>Opens what testers look into the network with.</summary>
    void ShowMediationDebugger();
}

public enum AdFormat
{
    Rewarded,
    Interstitial,
    AppOpen,
    Banner,
    MediumRectangle,
}
