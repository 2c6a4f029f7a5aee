namespace Sdk.Analytics;

/// <summary>The outside services that this build reports to. Their own libraries do not exist on a desktop, so stand-ins write down what they would have been told.</summary>
public sealed class AnalyticsServices
{
    private static AnalyticsServices? current;

    private AnalyticsServices(ServiceList list)
    {
        Firebase = new RecordedService("Firebase", list);
        Facebook = new RecordedService("Facebook", list);
        AppsFlyer = new RecordedService("AppsFlyer", list);
        GameAnalytics = new RecordedService("GameAnalytics", list);
    }

    public static AnalyticsServices Current => current ??= new AnalyticsServices(new ServiceList());

    public IAnalyticsService Firebase { get; }

    public IAnalyticsService Facebook { get; }

    public IAnalyticsService AppsFlyer { get; }

    public IAnalyticsService GameAnalytics { get; }

    /// <summary>Begins anew, as at the start of the process.</summary>
    public static void Reset() => current = null;
}
