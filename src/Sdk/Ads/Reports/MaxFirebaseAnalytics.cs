/*
 * Builds named events with key and value parameters for each step of an advertisement and hands
 * them to the function in Service. The Log methods for single steps put the name together from
 * GetTypeName and the parameters from Describe, then go through LogEvent. There a missing service
 * means that the event is dropped, not queued, and an exception from the service ends as a
 * warning.
 */
using Engine;
using Sdk.Ads.Network;

namespace Sdk.Ads.Reports;

/// <summary>Reports the steps of advertisements to the analytics service, if there is one.</summary>
public static class MaxFirebaseAnalytics
{
    /// <summary>
    /// The function that receives each event with its parameters, which are texts, whole numbers or decimals. Null while the service is not ready.
    /// </summary>
    public static Action<string, IReadOnlyList<KeyValuePair<string, object>>>? Service { get; set; }

    public static bool DebugLog { get; set; }

    /// <summary>
    /// Changes no state and only writes a debug line; IsFirebaseReady goes by Service alone.
    /// </summary>
    public static void SetFirebaseReady(bool value) => Write($"Firebase ready: {value}");

    public static bool IsFirebaseReady() => Service != null;

    public static void LogInitialized() => LogEvent("max_initialized");

    /// <summary>
    /// A placement of zero or less is left out of the parameters instead of being sent as a number.
    /// </summary>
    public static void LogShow(EAdType type, string? adUnitId, int placementId)
    {
        if (placementId > 0)
            LogEvent($"max_show_{GetTypeName(type)}", new("ad_unit_id", adUnitId ?? ""), new("placement_id", placementId));
        else
            LogEvent($"max_show_{GetTypeName(type)}", new KeyValuePair<string, object>("ad_unit_id", adUnitId ?? ""));
    }

    public static void LogDisplayed(EAdType type, string? adUnitId, AdDetails? ad) => LogEvent($"max_displayed_{GetTypeName(type)}", Describe(adUnitId, ad));

    public static void LogClicked(EAdType type, string? adUnitId, AdDetails? ad) => LogEvent($"max_clicked_{GetTypeName(type)}", Describe(adUnitId, ad));

    public static void LogRewarded(string? adUnitId, AdDetails? ad) => LogEvent("max_rewarded_rv", Describe(adUnitId, ad));

    /// <summary>
    /// Adds the revenue as a third parameter after the two from Describe; without details it is 0.
    /// </summary>
    public static void LogPaid(EAdType type, string? adUnitId, AdDetails? ad) =>
        LogEvent($"max_paid_{GetTypeName(type)}", [.. Describe(adUnitId, ad), new("revenue", ad?.Revenue ?? 0)]);

    public static void LogClose(EAdType type, string? adUnitId, AdDetails? ad) => LogEvent($"max_close_{GetTypeName(type)}", Describe(adUnitId, ad));

    public static void LogExposeCooldown() => LogEvent("expose_ad_cooldown");

    /// <summary>
    /// The result becomes part of the event name, so INTERSTITIAL_AD is shown as "max_show_inter".
    /// Changing a text here renames events at the receiving service.
    /// </summary>
    public static string GetTypeName(EAdType type) => type switch
    {
        EAdType.REWARDED_VIDEO => "rv",
        EAdType.INTERSTITIAL_AD => "inter",
        EAdType.BANNER => "banner",
        EAdType.APP_OPENING => "appopen",
        _ => "unknown",
    };

    public static void LogEvent(string name, params KeyValuePair<string, object>[] parameters)
    {
        // The local copy keeps the call below from meeting null if Service is cleared in between.
        if (Service is not { } service)
        {
            Write($"Firebase not initialized, skipping: {name}");
            return;
        }
        // Analytics must not interrupt the showing of an advertisement, so nothing thrown by the
        // service reaches the caller.
        try
        {
            service(name, parameters);
            Write($"Logged: {name}, params: {parameters.Length}");
        }
        catch (Exception error)
        {
            Log.Warning($"[MaxFirebaseAnalytics] Failed to log event '{name}': {error.Message}");
        }
    }

    /// <summary>
    /// Both keys are present even without details: a missing ad unit becomes an empty text, a null
    /// or empty network name "unknown".
    /// </summary>
    private static KeyValuePair<string, object>[] Describe(string? adUnitId, AdDetails? ad) =>
    [
        new("ad_unit_id", adUnitId ?? ""),
        new("network", string.IsNullOrEmpty(ad?.NetworkName) ? "unknown" : ad.NetworkName),
    ];

    private static void Write(string message)
    {
        if (DebugLog)
            Log.Info($"[MaxFirebaseAnalytics] {message}");
    }
}
