/*
 * Translates game events into the names the social network expects and drops events that have
 * none. Introduce subscribes to GameHidden and reports the activation, and Release unsubscribes
 * again. In between, OnGameHidden holds the game's clock while a view of the network covers the
 * game.
 */
using Game.Services.Consent;
using Sdk.Analytics;

namespace Game.Services.Tracking;

/// <summary>Reports to the social network whose advertisements bring players.</summary>
public sealed class AFacebook() : AnalyticsTracker(AnalyticsServices.Current.Facebook)
{
    private IDisposable? hold;   // the pause of the game while a view of the social network covers it

    protected override bool IsAllowed => AgreementPrefs.AllowsAdvertising;

    public override void LogEvent(EventParam param)
    {
        var name = param.Name switch
        {
            "Signup" => "fb_mobile_complete_registration",
            "Login" => "fb_mobile_activate_app",
            "TutorialComplete" => "fb_mobile_tutorial_completion",
            "Review" => "fb_mobile_rate",
            _ => null,
        };
        if (name != null)
            Report(name);
    }

    public override void LogScore(ScoreParam param)
    {
        if (param.Contents == "TopDungeon")
            Report("fb_mobile_level_achieved", ("value", (float)param.Score));
    }

    public override void LogPurchase(InAppPurchaseParam param)
    {
        if (!param.IsWebStore)
            Report("purchase", ("amount", param.Price), ("currency", param.Currency), ("mygame_packagename", param.Pid));
    }

    protected override void Introduce(string userId)
    {
        Service.GameHidden += OnGameHidden;
        Service.Report("activate app");
    }

    protected override void Release()
    {
        base.Release();
        Service.GameHidden -= OnGameHidden;
    }

    private void OnGameHidden(bool isHidden)
    {
        // The old hold goes first. Two hidden signals in a row would otherwise overwrite a hold
        // that nobody could release any more, and the clock would stay stopped.
        hold?.Dispose();
        hold = isHidden ? Runtime.Current.Clock.Hold() : null;
    }
}
