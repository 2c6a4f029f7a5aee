using System.Text.Json;
using Engine;
using Sdk.Delivery;

namespace Sdk.Analytics;

/// <summary>Remembers where this installation comes from: "organic", or the name of whoever has sent the player. It is asked once.</summary>
public sealed class AppsFlyerInstallSource : Component
{
    public const string PrefKey = "qel_install_source";

    /// <summary>The object that belongs to the service; it tells what it knows to all components on it.</summary>
    public const string AppsFlyerObjectName = "AppsFlyerObject";

    private const int Attempts = 600;
    private const double SecondsBetweenAttempts = 0.2;
    private const double SecondsBetweenLooks = 0.25;

    /// <summary>Null while nobody knows.</summary>
    public static string? Value => Runtime.Current.Settings.GetText(PrefKey) is { Length: > 0 } known ? known : null;

    /// <summary>Called when the game starts.</summary>
    public static void Boot() => AttachAsync().Forget();

    /// <summary>Begins to listen as soon as the service has its object.</summary>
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

    /// <summary>Waits until the source is known, but no longer than that; then it tells what it knows.</summary>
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

    /// <summary>Called by the service, by this name.</summary>
    public void onConversionDataSuccess(string conversionData)
    {
        if (Value != null || JsonText.ReadObject(conversionData) is not { } data)
            return;
        Runtime.Current.Settings.SetText(PrefKey, Resolve(data));
    }

    private static string? Get(JsonElement? data, string key) =>
        data is { } known && known.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null ? value.ToString() : null;
}
