using Sdk.Push;

namespace Sdk.Analytics;

/// <summary>
/// The outside analytics services of this build. Their own libraries don't exist on a desktop, so stand-ins record what each of them would get.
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

    /// <summary>The services of the current run; set at each start.</summary>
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
