using System.Globalization;
using System.Text.Json;
using Game.Platform.Saves;
using Sdk.Logs;
using Sdk.Remote;
using Zantor.Files;

namespace Game.Services.Remote;

/// <summary>Reads what the makers can change without an update: when advertisements interrupt, where saves go, what a currency is worth.</summary>
public sealed class RemoteConfigFirebase : SceneObject
{
    private const string PolicyKey = "ad_policy_config";
    private const string RatesKey = "exchange_rate_krw";
    private const string LogSwitchKey = "common_log_enabled";

    private static FirebaseRemoteConfigHelper Helper => FirebaseRemoteConfigHelper.Instance;

    /// <summary>When advertisements may interrupt; null as long as nobody has said so.</summary>
    public RemoteConfgInterstitialAd? Config { get; set; }

    public bool HasConfig() => Config != null;

    /// <summary>What a price is in Korean won; false when the rate is not known.</summary>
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
            return false;   // a rate that nobody can read, or a price beyond all measure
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
        // What an earlier run has fetched counts until the service answers.
        Helper.Initialize(null, () => Helper.Activate(_ => Helper.FetchAndActivate(OnFetched, null)), null);
    }

    private static decimal FindRate(string currency)
    {
        var rates = Helper.GetString(RatesKey, "");
        if (rates.Length == 0)
            return 0;
        using var table = JsonDocument.Parse(rates);
        return table.RootElement.TryGetProperty(currency, out var rate) ? decimal.Parse(rate.ToString(), CultureInfo.InvariantCulture) : 0;
    }

    private void OnFetched()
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
            // Neither yes nor no: it stays as it is.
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
    public int sec_npu_to_npu2;   // so long after one with a reward the player counts as somebody who watches them
    public InfoInterstitialAd? PU;     // has paid
    public InfoInterstitialAd? NPU1;   // has watched one not long ago
    public InfoInterstitialAd? NPU2;   // has not
}

public sealed class InfoInterstitialAd
{
    public int daily_cap;
    public int dungeon_per_ad;   // dungeons for each one
}
