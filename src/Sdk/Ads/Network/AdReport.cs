namespace Sdk.Ads.Network;

public enum AdMoment
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,
    RewardReceived,
    Hidden,

    /// <summary>An advertisement has earned money. Reported once for each.</summary>
    RevenuePaid,
}

/// <summary>Something that has happened to an advertisement. After a failed load there are no details, only an error.</summary>
public readonly record struct AdReport(AdFormat Format, AdMoment Moment, string AdUnitId, AdDetails? Ad = null, AdError Error = default);

/// <param name="AdUnitId">the ad unit that has shown it</param>
/// <param name="Format">a word such as "REWARDED"</param>
/// <param name="NetworkName">the network that it comes from</param>
/// <param name="Placement">the placement, as the network knows it</param>
/// <param name="Revenue">in US dollars</param>
/// <param name="RevenuePrecision">how exact the revenue is, such as "exact"</param>
public sealed record AdDetails(string AdUnitId, string Format, string? NetworkName, string Placement, double Revenue, string RevenuePrecision);

public readonly record struct AdError(string? Code, string? Message);
