using System.Globalization;
using Game.Services.Consent;
using Sdk.Ads.Network;
using Sdk.Analytics;

namespace Game.Services.Ads;

/// <summary>Tells outside services what each advertisement has earned, if the player allows it.</summary>
internal static class AdRevenue
{
    private const string Mediation = "AppLovin";
    private const string Kind = "RewardAd";   // the type that is reported for each advertisement
    private const string Currency = "USD";

    /// <param name="report">what the network says; only reports of revenue count</param>
    /// <param name="placement">the place in the game that has asked for the advertisement, for networks that do not tell it themselves</param>
    /// <param name="country">the player's country</param>
    public static void Report(AdReport report, int placement, string country)
    {
        if (report is not { Moment: AdMoment.RevenuePaid, Format: not AdFormat.AppOpen, Ad: { } ad })
            return;
        var services = AnalyticsServices.Current;
        if (AgreementPrefs.AllowsAdvertising && services.AppsFlyer.IsInitialized)
        {
            services.AppsFlyer.Report("ad revenue",
                ("monetization_network", ad.NetworkName ?? ""), ("mediation_network", Mediation), ("currency", Currency), ("revenue", ad.Revenue),
                ("country", country), ("ad_unit", report.AdUnitId), ("ad_type", Kind), ("placement", ad.Placement.Length > 0 ? ad.Placement : placement.ToString(CultureInfo.InvariantCulture)));
        }
        if (!AgreementPrefs.AllowsReports)
            return;
        if (services.GameAnalytics.IsInitialized)
            services.GameAnalytics.Report("impression", ("ad_network", Mediation), ("ad_unit", report.AdUnitId), ("network", ad.NetworkName ?? ""), ("revenue", ad.Revenue));
        if (services.Firebase.IsInitialized && ad.Revenue >= 0)
        {
            services.Firebase.Report("ad_impression",
                ("ad_platform", Mediation), ("ad_source", ad.NetworkName ?? ""), ("ad_unit_name", report.AdUnitId), ("ad_format", ad.Format),
                ("value", ad.Revenue), ("currency", Currency));
        }
    }
}
