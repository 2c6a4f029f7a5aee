namespace Sdk.Ads.Reports;

/// <summary>Stands in for what is known of an advertisement when there is none.</summary>
public sealed class AdLoadError(int reason) : IAdImpressionData
{
    public const int NotLoaded = 2;
    public const int NotPlayed = 3;

    public readonly int reason = reason;

    public string ToJson() => $$"""{ "reason" : {{reason}} }""";

    public double GetRevenue() => 0;
}
