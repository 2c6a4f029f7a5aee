namespace Sdk.Ads.Reports;

/// <summary>Takes the place of an advertisement's details when there is no advertisement.</summary>
public sealed class AdLoadError(int reason) : IAdImpressionData
{
    public const int NotLoaded = 2;
    public const int NotPlayed = 3;

    public readonly int reason = reason;

    public string ToJson() => $$"""{ "reason" : {{reason}} }""";

    public double GetRevenue() => 0;
}
