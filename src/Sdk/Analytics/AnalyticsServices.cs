using Sdk.Push;

namespace Sdk.Analytics;

/// <summary>
/// The outside services that this build reports to. Their own libraries do not exist on a desktop, so stand-ins write down what
/// they would have been told.
/// </summary>
public sealed class AnalyticsServices
{
    public AnalyticsServices()
    {
        var list = new ServiceList();
        Firebase = new RecordedService("Firebase", list);
        Facebook = new RecordedService("Facebook", list);
        AppsFlyer = new RecordedService("AppsFlyer", list);
        GameAnalytics = new RecordedService("GameAnalytics", list);
    }

    /// <summary>Set anew at each start.</summary>
    public static AnalyticsServices Current
    {
        get => field ??= new AnalyticsServices();
        set;
    }

    public IAnalyticsService Firebase { get; init; }

    public IAnalyticsService Facebook { get; init; }

    public IAnalyticsService AppsFlyer { get; init; }

    public IAnalyticsService GameAnalytics { get; init; }

    public IPushMessaging Messaging { get; init; } = FirebaseCloudMessagingHelper.DefaultMessaging;
}
