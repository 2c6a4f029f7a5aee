using Engine;

namespace Sdk.Ads.Network;

/// <summary>
/// An advertising network, which shows advertisements and pays for them. It is called and answers on the main thread. While an
/// advertisement fills the screen, the game stands still behind it (<see cref="IInterlude"/>).
/// </summary>
public interface IAdNetwork
{
    /// <summary>Raised once, some time after <see cref="Initialize"/> was called.</summary>
    event Action? Initialized;

    event Action<AdReport>? Reported;

    bool IsInitialized { get; }

    /// <summary>The player's country as two letters; empty when the network does not know it.</summary>
    string CountryCode { get; }

    // These settings must be made before the network is initialised.
    void SetHasUserConsent(bool value);

    void SetDoNotSell(bool value);

    void SetTestDevices(IReadOnlyList<string> advertisingIds);

    void SetUserId(string userId);

    void SetSdkKey(string key);

    void SetExtraParameter(string key, string value);

    /// <param name="adUnitIds">the only ad units to use; when empty, all that the network knows</param>
    void Initialize(IReadOnlyList<string> adUnitIds);

    void SetExtraParameter(AdFormat format, string adUnitId, string key, string value);

    bool IsReady(AdFormat format, string adUnitId);

    /// <summary>Loads an advertisement. Exactly one report follows, of success or failure.</summary>
    void Load(AdFormat format, string adUnitId);

    /// <summary>
    /// Shows a loaded advertisement. A report follows that it is displayed or has failed and, if displayed, another one when it is hidden
    /// again. A reward is reported before that or within a second after it.
    /// </summary>
    void Show(AdFormat format, string adUnitId);

    /// <summary>Creates the banner at the lower edge of the screen, still hidden.</summary>
    void CreateBanner(string adUnitId);

    void SetBannerBackground(string adUnitId, Color color);

    void HideBanner(string adUnitId);

    void DestroyBanner(string adUnitId);

    void SetVerboseLogging(bool value);

    void SetCreativeDebuggerEnabled(bool value);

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
