using System.Globalization;
using Game.Services.Consent;
using Sdk.Analytics;

namespace Game.Services.Tracking;

/// <summary>Reports to the service that finds out through which advertisements players come. The service takes only texts as values.</summary>
public sealed class AAppsFlyer() : AnalyticsTracker(AnalyticsServices.Current.AppsFlyer)
{
    private string lastToken = "";

    protected override bool IsAllowed => AgreementPrefs.AllowsAdvertising;

    public override void LogEvent(EventParam param)
    {
        var name = param.Name switch
        {
            "Signup" => "af_complete_registration",
            "Login" => "af_login",
            "TutorialComplete" => "af_tutorial_completion",
            _ => GameEvents.FindName(param.Name),
        };
        if (name != null)
            Report(name, GameEvents.GetDetails(param));
    }

    public override void LogScore(ScoreParam param)
    {
        if (param.Contents != "TopDungeon")
            return;
        Report(GameEvents.GetLevelName(param.Score));
        Report("af_level_achieved", ("af_level", param.Score.ToString(CultureInfo.InvariantCulture)));
    }

    public override void LogPurchase(InAppPurchaseParam param)
    {
        var price = param.Price.ToString(CultureInfo.InvariantCulture);
        Report(param.IsWebStore ? "af_web_purchase" : "af_purchase",
            ("af_revenue", price), ("af_currency", param.Currency), ("af_quantity", "1"), ("af_content_id", param.Pid), ("af_order_id", param.TransactionID));
        if (!param.IsWebStore && param.Pid.Contains(ProductIds.NewcomerPass, StringComparison.Ordinal))
            Report("af_purchase_newbiepack", ("af_content_id", param.Pid), ("custom_price", price), ("af_currency", param.Currency), ("af_quantity", "1"));
    }

    /// <summary>
    /// Hands the service the installation's address for messages. When messages no longer arrive, the service knows that the
    /// game was removed. Can be called from any thread.
    /// </summary>
    public void SetPushToken(string token)
    {
        if (token.Length == 0 || Interlocked.Exchange(ref lastToken, token) == token)
            return;
        Report("update uninstall token", ("token", token));
    }

    protected override void Introduce(string userId)
    {
        base.Introduce(userId);
        RegisterPushToken().Forget();
    }

    protected override void Identify(string userId) => Service.Report("set customer user id", ("user_id", userId));

    protected override void Release()
    {
        base.Release();
        AnalyticsServices.Current.Messaging.TokenReceived -= SetPushToken;
    }

    private async Task RegisterPushToken()
    {
        var messaging = AnalyticsServices.Current.Messaging;
        messaging.TokenReceived += SetPushToken;
        try
        {
            SetPushToken(await messaging.GetToken());
        }
        catch (Exception)
        {
            // Without a token the service just cannot send messages. A later token is reported by itself.
        }
    }
}
