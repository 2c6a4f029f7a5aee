using System.Net.NetworkInformation;
using Sdk.Analytics;
using Sdk.Logs;

namespace Sdk.Consent;

/// <summary>
/// Asks the player whether he agrees to personal advertisements, but only where the law requires that. The game itself uses <see
/// cref="QelAdMediationNativeManager"/>.
/// </summary>
public static class PrivacyConsent
{
    /// <summary>The result of the last question. The code that starts the mediation also sets it.</summary>
    public static bool lastCanRequestAds { get; set; }

    /// <summary>The platform that knows the law. By default no consent is needed, because the game only shows its own advertisements.</summary>
    public static IConsentPlatform Platform { get; set; } = new StoredConsent(isNeeded: false);

    /// <summary>Devices on which the form always appears; null in a release.</summary>
    public static IReadOnlyList<string>? TestDevices { get; set; }

    /// <summary>False when this machine has no network connection.</summary>
    public static Func<bool> IsOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Whether reports about the player leave this machine, because the services' settings name servers for them.</summary>
    public static bool SendsReports => LogSettings.Instance.HasCollector || AnalyticsSettings.Instance.list.Length > 0;

    /// <summary>Returns whether advertisements may be requested.</summary>
    public static async Task<bool> RequestConsentAsync()
    {
        lastCanRequestAds = await RequestUMPAsync();
        await RequestATTAsync();
        return lastCanRequestAds;
    }

    public static async Task<bool> RequestUMPAsync()
    {
        var platform = Platform;
        if (!IsOnline())
            return platform.CanRequestAds;
        var answer = new TaskCompletionSource<bool>();
        platform.Update(new ConsentRequest(IsUnderAge: false, TestDevices), error =>
        {
            if (error != null || !platform.IsFormAvailable)
                answer.TrySetResult(error == null);
            else
                platform.ShowFormIfRequired(fault => answer.TrySetResult(fault == null));
        });
        await answer.Task;
        return platform.CanRequestAds;   // after an error, the player's last answer still counts
    }

    /// <summary>Does nothing, because a desktop has no permission for tracking.</summary>
    public static Task RequestATTAsync() => Task.CompletedTask;

    public static void ResetConsent() => Platform.Reset();
}
