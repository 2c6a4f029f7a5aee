using System.Net.NetworkInformation;

namespace Sdk.Consent;

/// <summary>Asks the player, where that is needed, whether advertisements may be chosen for him. The game's own start asks <see cref="QelAdMediationNativeManager"/>.</summary>
public static class PrivacyConsent
{
    /// <summary>What the last question has given; whoever starts the mediation sets it too.</summary>
    public static bool lastCanRequestAds;

    /// <summary>Who knows the law. Where advertisements are our own, there is nothing to ask.</summary>
    public static IConsentPlatform Platform { get; set; } = new StoredConsent(isNeeded: false);

    /// <summary>Devices on which the form always comes; null in a release.</summary>
    public static IReadOnlyList<string>? TestDevices { get; set; }

    /// <summary>False when this machine is in no network at all.</summary>
    public static Func<bool> IsOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>True when advertisements may be requested.</summary>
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
        return platform.CanRequestAds;   // whatever went wrong, the last answer counts
    }

    /// <summary>This platform has no permission of its own to ask for.</summary>
    public static Task RequestATTAsync() => Task.CompletedTask;

    public static void ResetConsent() => Platform.Reset();
}
