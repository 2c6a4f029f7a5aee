using Engine;

namespace Sdk.Ads.Reports;

/// <summary>Reports what has become of the last advertisements to the services that set prices, and to the revenue tracker.</summary>
public static class QelAdSignals
{
    public static event Action<string, IAdImpressionData>? OnAdRevenuePaid;

    /// <summary>Raised before each load, with the short name of the format.</summary>
    public static event Action<string>? OnBeforeAdLoad;

    public static void RaiseAdRevenuePaid(string format, double revenue, IAdImpressionData impression)
    {
        QelRevenueTracker.RecordRevenue(format, revenue);
        Guard(nameof(OnAdRevenuePaid), () => OnAdRevenuePaid?.Invoke(format, impression));
    }

    public static void RaiseAdClicked(string format) => QelRevenueTracker.RecordClick(format);

    public static void RaiseBeforeAdLoad(string format) => Guard(nameof(OnBeforeAdLoad), () => OnBeforeAdLoad?.Invoke(format));

    private static void Guard(string name, Action raise)
    {
        try
        {
            raise();
        }
        catch (Exception error)
        {
            Log.Warning($"[QelAdSignals] {name} subscriber failed: {error.Message}");
        }
    }
}
