using Engine;

namespace Sdk.Ads.Reports;

/// <summary>Tells one of the networks before each load how the player has reacted to its advertisements, so that it can set a price for the next.</summary>
public static class InMobiSignals
{
    private static readonly string[] formatKeys = ["rew", "int", "ban"];
    private static bool initialized;

    /// <summary>The function that receives the signals; null while no network wants them.</summary>
    public static Action<IReadOnlyDictionary<string, object>>? Receiver { get; set; }

    public static void Initialize()
    {
        if (initialized)
            return;
        initialized = true;
        QelAdSignals.OnBeforeAdLoad += PushSignals;
    }

    public static void PushSignals(string formatCode)
    {
        if (Receiver == null)
            return;
        try
        {
            Receiver(BuildSignals());
        }
        catch (Exception error)
        {
            Log.Warning($"[InMobiSignals] {error.Message}");   // the failure is only logged, and the advertisement is loaded without the signals
        }
    }

    internal static Dictionary<string, object> BuildSignals()
    {
        var signals = new Dictionary<string, object>();
        foreach (var key in formatKeys)
        {
            if (QelRevenueTracker.GetAverageRecentRevenue(key) is > 0 and var revenue)
                signals.Add($"abp_5_{key}", revenue);
            signals.Add($"s_dep_{key}", QelRevenueTracker.GetSessionImpressions(key));
            if (QelRevenueTracker.GetImpressions(key) is not (> 0 and var impressions))
                continue;
            signals.Add($"i_dep_{key}", impressions);
            signals.Add($"ctr_{key}", QelRevenueTracker.GetClickThroughRate(key));
        }
        if (QelRevenueTracker.GetTotalImpressions() is > 0 and var total)
            signals.Add("iaa_type", total switch { < 5 => "minnow", <= 10 => "dolphin", <= 25 => "shark", _ => "whale" });
        return signals;
    }
}
