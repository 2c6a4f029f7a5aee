namespace Sdk.Ads.Reports;

/// <summary>Stands in a log in the place of an advertisement's details, when the advertisement could not be loaded or played.</summary>
public sealed class AdLoadError(int reason) : IAdImpressionData
{
    public const int NotLoaded = 2;
    public const int NotPlayed = 3;

    public readonly int reason = reason;

    public string ToJson() => $$"""{ "reason" : {{reason}} }""";

    public double GetRevenue() => 0;
}
