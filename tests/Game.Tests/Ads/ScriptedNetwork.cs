/*
 * Stands in for an advertisement network and lets a test decide each outcome. Calls from the game
 * are noted as text in Calls, and the test answers with Begin, Fill, Lose and Tell. Fill, Show and
 * Lose share the set of ready units that IsReady looks at. Reports are raised directly, so the
 * game's handlers have run by the time Fill or Tell returns.
 */
using Sdk.Ads.Network;

namespace Game.Tests.Ads;

/// <summary>A network that does nothing by itself: the test says what becomes of each load and show.</summary>
internal sealed class ScriptedNetwork : IAdNetwork
{
    /// <summary>
    /// Learned from CreateBanner and the per-unit SetExtraParameter; Tell needs it, and a unit
    /// missing here is reported with the default format.
    /// </summary>
    private readonly Dictionary<string, AdFormat> formats = [];
    private readonly HashSet<string> ready = [];

    public event Action? Initialized;

    public event Action<AdReport>? Reported;

    /// <summary>The calls to the network, in order.</summary>
    public List<string> Calls { get; } = [];

    /// <summary>Whether each load and each show fails at once.</summary>
    public bool IsBroken { get; set; }

    public bool IsInitialized { get; private set; }

    public string CountryCode => "DE";

    public void SetHasUserConsent(bool value) => Calls.Add($"consent {value}");

    public void SetDoNotSell(bool value) => Calls.Add($"do-not-sell {value}");

    public void SetTestDevices(IReadOnlyList<string> advertisingIds) => Calls.Add($"test-devices {advertisingIds.Count}");

    public void SetUserId(string userId) => Calls.Add($"user {userId}");

    public void SetSdkKey(string key) => Calls.Add($"key {key}");

    public void SetExtraParameter(string key, string value) => Calls.Add($"{key}={value}");

    /// <summary>
    /// Unlike the overload above, this leaves no entry in Calls.
    /// </summary>
    public void SetExtraParameter(AdFormat format, string adUnitId, string key, string value) => formats[adUnitId] = format;

    public void SetVerboseLogging(bool value) => Calls.Add($"verbose {value}");

    public void SetCreativeDebuggerEnabled(bool value) { }

    /// <summary>
    /// Only noted: IsInitialized stays false until the test calls Begin.
    /// </summary>
    public void Initialize(IReadOnlyList<string> adUnitIds) => Calls.Add($"initialize {string.Join(',', adUnitIds)}");

    public void Begin()
    {
        IsInitialized = true;
        Initialized?.Invoke();
    }

    public bool IsReady(AdFormat format, string adUnitId) => ready.Contains(adUnitId);

    public void Load(AdFormat format, string adUnitId) => Ask("load", adUnitId);

    public void Show(AdFormat format, string adUnitId)
    {
        // If the network is broken this throws, so the advertisement stays ready.
        Ask("show", adUnitId);
        ready.Remove(adUnitId);
    }

    public void CreateBanner(string adUnitId) => formats[adUnitId] = AdFormat.Banner;

    public void SetBannerBackground(string adUnitId, Color color) { }

    public void HideBanner(string adUnitId) => Calls.Add($"hide {adUnitId}");

    public void DestroyBanner(string adUnitId) { }

    public void ShowMediationDebugger() { }

    public void Fill(string adUnitId, double revenue = 0.01)
    {
        // Marked ready before the report, so that a handler asking IsReady gets true.
        ready.Add(adUnitId);
        Tell(adUnitId, AdMoment.Loaded, revenue);
    }

    /// <summary>Takes away a loaded advertisement without telling the game.</summary>
    public void Lose(string adUnitId) => ready.Remove(adUnitId);

    public void Tell(string adUnitId, AdMoment moment, double revenue = 0.01)
    {
        var format = formats.GetValueOrDefault(adUnitId);
        // A failed load has no advertisement to describe, whereas the error is passed with every
        // moment.
        var ad = moment == AdMoment.LoadFailed ? null : new AdDetails(adUnitId, format.ToString().ToUpperInvariant(), "Test \"net\"", "", revenue, "exact");
        Reported?.Invoke(new AdReport(format, moment, adUnitId, ad, new AdError("CODE", "Why")));
    }

    private void Ask(string what, string adUnitId)
    {
        // Noted before the throw, so failed attempts appear in Calls too.
        Calls.Add($"{what} {adUnitId}");
        if (IsBroken)
            throw new InvalidOperationException("The line is dead");
    }
}
