/*
 * Maps game events, scores and purchases to analytics reports, with GameEvents supplying names and
 * details for events that have no fixed name here. Introduce sets up the service, from collection
 * and user id to consent, and then lends this tracker's Report to the advertising side through the
 * static MaxFirebaseAnalytics.Service. Release takes that hook away again.
 */
using Game.Services.Consent;
using Sdk.Ads.Reports;
using Sdk.Analytics;

namespace Game.Services.Tracking;

public sealed class AFirebase() : AnalyticsTracker(AnalyticsServices.Current.Firebase)
{
    protected override bool IsAllowed => AgreementPrefs.AllowsReports;

    /// <summary>Tells the analytics which kind of player this is. All later reports carry it.</summary>
    public static void SetUserSegment(string segment)
    {
        // A static call does not pass through a tracker and its IsAllowed, so the player's consent
        // is checked here.
        if (AgreementPrefs.AllowsReports)
            AnalyticsServices.Current.Firebase.Report("set user property", ("user_segment", segment));
    }

    public override void LogEvent(EventParam param)
    {
        var name = param.Name switch
        {
            "Signup" => "sign_up",
            "Login" => "login",
            "TutorialComplete" => "tutorial_complete",
            _ => GameEvents.FindName(param.Name),
        };
        if (name != null)
            Report(name, GameEvents.GetDetails(param));
    }

    public override void LogProgressionComplete(ContentsParam param)
    {
        // Padding to four digits makes the levels sort correctly as text: "12" becomes "0012" and
        // so stays behind "0009". Longer texts are left as they are.
        if (param.Contents is "Dungeon" or "SubDungeon" or "Roguelike")
            Report("af_level_archived", ("af_level", param.Progress.PadLeft(4, '0')));
        else if (param.Contents == "Ad")
            Report("view_promotion", ("promotion_name", param.Contents));
    }

    public override void LogScore(ScoreParam param)
    {
        if (param.Contents == "TopDungeon")
        {
            Report(GameEvents.GetLevelName(param.Score));
            Report("af_level_achieved", ("af_level", param.Score));
        }
        else if (param.Contents == "TopCombat")
        {
            Report("post_score", ("score", param.Score));
        }
    }

    public override void LogPurchase(InAppPurchaseParam param)
    {
        var item = new OrderedDictionary<string, object?>
        {
            ["item_id"] = param.Pid,
            ["item_name"] = param.ProductName,
            ["price"] = (double)param.Price,
            ["quantity"] = 1L,
        };
        // The price is cast to double and the quantity is a long, so the service receives numbers
        // and not texts.
        Report(param.IsWebStore ? "af_web_purchase" : "purchase",
            ("transaction_id", param.TransactionID), ("value", (double)param.Price), ("currency", param.Currency), ("items", new[] { item }));
        if (!param.IsWebStore && param.Pid.Contains(ProductIds.NewcomerPass, StringComparison.Ordinal))   // the service wants two reports for this pass
        {
            Report("purchase",
                ("transaction_id", param.TransactionID), ("affiliation", "Default"), ("currency", param.Currency), ("custom_price", (double)param.Price));
        }
    }

    protected override void Introduce(string userId)
    {
        Service.Report("enable analytics collection");
        Identify(userId);
        Service.Report("report uncaught exceptions as fatal");
        // One answer of the player decides the three advertising settings together, while
        // analytics_storage is granted whatever that answer is.
        var advertising = Describe(AgreementPrefs.AllowsAdvertising);
        Service.Report("set consent",
            ("ad_personalization", advertising), ("ad_storage", advertising), ("analytics_storage", Describe(true)), ("ad_user_data", advertising));
        // The hook is static and holds on to this tracker, so Release has to clear it; otherwise
        // advertising reports would still go through a released tracker.
        MaxFirebaseAnalytics.Service = (name, values) => Report(name, [.. values.Select(value => (value.Key, (object?)value.Value))]);
    }

    protected override void Identify(string userId) => Service.Report("set user id", ("user_id", userId));

    protected override void Release()
    {
        base.Release();
        MaxFirebaseAnalytics.Service = null;
    }

    private static string Describe(bool isGranted) => isGranted ? "granted" : "denied";
}
