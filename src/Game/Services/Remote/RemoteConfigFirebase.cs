using System.Globalization;
using System.Text.Json;
using Game.Platform.Saves;
using Sdk.Logs;
using Sdk.Remote;
using Zantor.Files;

namespace Game.Services.Remote;

/// <summary>
/// Reads what the makers can change without an update: how often advertisements interrupt, which cloud keeps the saves,
/// exchange rates.
/// </summary>
public sealed class RemoteConfigFirebase : SceneObject
{
    private const string PolicyKey = "ad_policy_config";
    private const string RatesKey = "exchange_rate_krw";
    private const string LogSwitchKey = "common_log_enabled";

    private static FirebaseRemoteConfigHelper Helper => FirebaseRemoteConfigHelper.Instance;

    /// <summary>How often advertisements may interrupt; null until the remote settings have come.</summary>
    public RemoteConfgInterstitialAd? Config { get; set; }

    public bool HasConfig() => Config != null;

    /// <summary>Converts a price to Korean won. Returns false if the exchange rate is not known.</summary>
    public static bool ToKrw(decimal price, string? currency, out int krw)
    {
        krw = 0;
        if (string.IsNullOrEmpty(currency))
            return false;
        try
        {
            var rate = currency.Equals("KRW", StringComparison.OrdinalIgnoreCase) ? 1 : FindRate(currency.ToUpperInvariant());
            if (rate <= 0)
                return false;
            krw = (int)Math.Round(price * rate, MidpointRounding.AwayFromZero);
            return true;
        }
        catch (Exception)
        {
            return false;   // the exchange rate is not a number, or the price is too large
        }
    }

    protected override void OnStart() => Begin().Forget();

    protected override void Release()
    {
        base.Release();
        Helper.RemoveConfigUpdatedListener(OnUpdated);
    }

    private async Task Begin()
    {
        await Wait.ForTime(GetCancellationToken());
        Helper.SetAutoActivate(true);
        Helper.AddConfigUpdatedListener(OnUpdated);
        Helper.Initialize(null, () => Helper.Activate(_ =>
        {
            Apply();   // until the service answers, or when it does not, the settings that an earlier start has fetched are used
            Helper.FetchAndActivate(Apply, null);
        }), null);
    }

    private static decimal FindRate(string currency)
    {
        var rates = Helper.GetString(RatesKey, "");
        if (rates.Length == 0)
            return 0;
        using var table = JsonDocument.Parse(rates);
        return table.RootElement.TryGetProperty(currency, out var rate) ? decimal.Parse(rate.ToString(), CultureInfo.InvariantCulture) : 0;
    }

    private void Apply()
    {
        CloudSaveFactory.ApplyRemoteConfig(key => Helper.GetString(key, ""));
        ApplyLogSwitch();
        ReadPolicy().Forget();
    }

    private void OnUpdated(ConfigUpdateInfo update) => Helper.Activate(_ =>
    {
        ApplyLogSwitch();
        ReadPolicy().Forget();
    });

    private static void ApplyLogSwitch()
    {
        try
        {
            QelCommonLog.Enabled = Helper.GetBool(LogSwitchKey, true);
        }
        catch (FormatException)
        {
            // The setting is neither true nor false, so the log stays on or off as it was.
        }
    }

    private async Task ReadPolicy()
    {
        var text = Helper.GetString(PolicyKey, "");
        try
        {
            Config = text.Length == 0 ? null
                : await Runtime.Current.Background.Run(() => JsonSerializer.Deserialize<RemoteConfgInterstitialAd>(text, RecordJson.Compact));
        }
        catch (JsonException)
        {
            Log.Warning($"[Remote] '{PolicyKey}' is no JSON; what was there stays");
        }
    }
}

/// <summary>How often advertisements may interrupt, for each kind of player.</summary>
public sealed class RemoteConfgInterstitialAd
{
    public int sec_npu_to_npu2;   // for so many seconds after a rewarded advertisement the player counts as somebody who watches them
    public InfoInterstitialAd? PU;     // limits for players who have paid
    public InfoInterstitialAd? NPU1;   // limits for players who have watched a rewarded advertisement not long ago
    public InfoInterstitialAd? NPU2;   // limits for all other players
}

public sealed class InfoInterstitialAd
{
    public int daily_cap;
    public int dungeon_per_ad;
}
