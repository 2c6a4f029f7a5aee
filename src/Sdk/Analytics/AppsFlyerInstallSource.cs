using System.Text.Json;
using Engine;
using Sdk.Delivery;

namespace Sdk.Analytics;

/// <summary>Remembers where the player has heard of the game: "organic", or the name of a campaign. The service is asked only once.</summary>
public sealed class AppsFlyerInstallSource : Component
{
    public const string PrefKey = "qel_install_source";

    /// <summary>The name of the service's object, which passes its answer to all components on it.</summary>
    public const string AppsFlyerObjectName = "AppsFlyerObject";

    private const int Attempts = 600;
    private const double SecondsBetweenAttempts = 0.2;
    private const double SecondsBetweenLooks = 0.25;

    /// <summary>The source; null while it is not known.</summary>
    public static string? Value => Runtime.Current.Settings.GetText(PrefKey) is { Length: > 0 } known ? known : null;

    public static void Boot() => AttachAsync().Forget();

    /// <summary>Starts listening as soon as the service has created its object.</summary>
    public static async Task AttachAsync()
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            if (Runtime.Current.Scenes.FindByName(AppsFlyerObjectName) is { } service)
            {
                service.GetOrAdd<AppsFlyerInstallSource>();
                return;
            }
            await Wait.RealSeconds(SecondsBetweenAttempts);
        }
    }

    /// <summary>Waits for the source, but only for the given time, and then passes on what is known.</summary>
    public static async Task WaitAsync(Action<string?> onResolved, float timeoutSeconds)
    {
        var end = Runtime.Current.Clock.RealTime + timeoutSeconds;
        while (Value == null && Runtime.Current.Clock.RealTime < end)
            await Wait.RealSeconds(SecondsBetweenLooks);
        onResolved(Value);
    }

    public static void WhenResolved(Action<string?> onResolved, float timeoutSeconds) => WaitAsync(onResolved, timeoutSeconds).Forget();

    public static string Resolve(JsonElement? data)
    {
        if (string.Equals(Get(data, "af_status"), "Organic", StringComparison.OrdinalIgnoreCase))
            return "organic";
        return Get(data, "media_source") is { Length: > 0 } source ? source : "non_organic";
    }

    /// <summary>Called by the service, which requires this name.</summary>
    public void onConversionDataSuccess(string conversionData)
    {
        if (Value != null || JsonText.ReadObject(conversionData) is not { } data)
            return;
        Runtime.Current.Settings.SetText(PrefKey, Resolve(data));
    }

    private static string? Get(JsonElement? data, string key) =>
        data is { } known && known.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null ? value.ToString() : null;
}
