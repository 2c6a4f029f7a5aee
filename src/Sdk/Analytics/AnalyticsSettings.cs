using Sdk.Delivery;

namespace Sdk.Analytics;

/// <summary>The settings for the stand-ins of outside services: section "services" of the services' settings.</summary>
public sealed class AnalyticsSettings
{
    public string list = "";             // the address of the developers' list that records all reports
    public string conversionData = "";   // JSON that the stand-in returns about where the player came from

    public static AnalyticsSettings Instance
    {
        get => field ??= ServiceSettings.Read<AnalyticsSettings>("services");
        set;
    }
}
