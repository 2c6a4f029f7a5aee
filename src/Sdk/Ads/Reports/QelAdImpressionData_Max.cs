/*
 * Copies the network's details once, at construction, and offers them as JSON for the log, as a
 * plain number for revenue and as readable text. Missing details become empty texts or 0, so the
 * methods need no null checks.
 */
using System.Globalization;
using Sdk.Ads.Network;
using static Sdk.Delivery.JsonText;

namespace Sdk.Ads.Reports;

/// <summary>The details that the network gives about an advertisement. The fields are named as in the log.</summary>
public sealed class QelAdImpressionData_Max(AdDetails? ad, string? country) : IAdImpressionData
{
    public readonly string net = ad?.NetworkName ?? "";
    public readonly string adg = "";
    public readonly double rev = ad?.Revenue ?? 0;
    public readonly string prec = ad?.RevenuePrecision ?? "";
    public readonly string adt_nm = "";
    public readonly string adt_fmt = ad?.Format ?? "";
    public readonly string cntr = country ?? "";
    public readonly string adUnitId = ad?.AdUnitId ?? "";

    /// <summary>
    /// The ad unit is left out here, because the log record carries it in a field of its own. The
    /// texts stand without quotes in the template, so Write must supply them. Revenue has seven
    /// decimals: 0.0123 becomes 0.0123000.
    /// </summary>
    public string ToJson() =>
        $$"""{ "net": {{Write(net)}}, "adg": {{Write(adg)}}, "rev": {{WriteRevenue()}}, "prec": {{Write(prec)}}, "adt_nm": {{Write(adt_nm)}}, "adt_fmt": {{Write(adt_fmt)}}, "cntr": {{Write(cntr)}} }""";

    public double GetRevenue() => rev;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"net: {net}, adg: {adg}, rev: {rev}, prec: {prec}, adt_nm: {adt_nm}, adt_fmt: {adt_fmt}, cntr: {cntr}");

    // Infinite values become 0, because JSON cannot contain them.
    private string WriteRevenue() => (double.IsFinite(rev) ? rev : 0).ToString("F7", CultureInfo.InvariantCulture);
}
