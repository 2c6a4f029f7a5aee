using Sdk.Delivery;

namespace Sdk.Analytics;

/// <summary>What the stand-ins of outside services do: section "services" of the services' settings.</summary>
public sealed class AnalyticsSettings
{
    public string list = "";             // the host that shows what they were told
    public string conversionData = "";   // what they say about the player's way to the game, as JSON

    public static AnalyticsSettings Instance
    {
        get => field ??= ServiceSettings.Read<AnalyticsSettings>("services");
        set;
    }
}
