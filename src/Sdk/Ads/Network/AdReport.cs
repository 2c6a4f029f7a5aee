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

    /// <summary>Once for each that somebody has paid for.</summary>
    RevenuePaid,
}

/// <summary>What has happened to an advertisement. After a load that failed there is none, only an error.</summary>
public readonly record struct AdReport(AdFormat Format, AdMoment Moment, string AdUnitId, AdDetails? Ad = null, AdError Error = default);

/// <param name="AdUnitId">Whose turn it was.</param>
/// <param name="Format">In words, such as "REWARDED".</param>
/// <param name="NetworkName">Whose it is.</param>
/// <param name="Placement">Where the network believes that it is shown.</param>
/// <param name="Revenue">In US dollars.</param>
/// <param name="RevenuePrecision">How sure that is, such as "exact".</param>
public sealed record AdDetails(string AdUnitId, string Format, string? NetworkName, string Placement, double Revenue, string RevenuePrecision);

public readonly record struct AdError(string? Code, string? Message);
