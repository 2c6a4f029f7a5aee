/*
 * Follows one player through the questions of PrivacyConsent: offline, first asked, asked again
 * after a change of settings, and after a reset. The steps build on each other, because each
 * answer is stored and decides whether the next request shows the form. Ask returns the consent
 * and whether the form appeared.
 */
using Sdk.Analytics;
using Sdk.Consent;

namespace Game.Tests.Ads;

public sealed class ConsentTests
{
    /// <summary>
    /// Read before a test replaces it, so that End can put it back.
    /// </summary>
    private readonly Func<bool> isOnline = PrivacyConsent.IsOnline;

    [TearDown]
    public void End() =>
        (PrivacyConsent.Platform, PrivacyConsent.IsOnline, AnalyticsSettings.Instance) = (new StoredConsent(isNeeded: false), isOnline, new AnalyticsSettings());

    [Test]
    public void The_player_is_asked_once_and_after_a_reset_again()
    {
        using var game = new TestGame();
        game.Runtime.Layouts.AddClasses(typeof(ConsentForm).Assembly);
        (PrivacyConsent.Platform, PrivacyConsent.IsOnline) = (new StoredConsent(isNeeded: true), () => false);
        Assert.That(game.Run(PrivacyConsent.RequestConsentAsync()), Is.False, "without a network the stored answer counts, and there is none");

        PrivacyConsent.IsOnline = () => true;
        Assert.That(Ask(form => form.btnYes), Is.EqualTo((true, true)));
        Assert.That(Ask(form => form.btnNo), Is.EqualTo((true, false)), "he has answered already");
        // With an address to send to, the earlier consent no longer suffices and the form comes
        // again.
        AnalyticsSettings.Instance = new AnalyticsSettings { list = "http://list.example" };
        Assert.That(Ask(form => form.btnYes), Is.EqualTo((true, true)), "he had agreed while nothing left his machine");
        Assert.That(Ask(form => form.btnNo), Is.EqualTo((true, false)));
        PrivacyConsent.ResetConsent();
        Assert.That(Ask(form => form.btnNo), Is.EqualTo((false, true)));

        (bool, bool) Ask(Func<ConsentForm, Component> choose)
        {
            game.Step(1);   // a second touch of the same place would count as a double click
            // The request is not awaited here, because it can end only after a button of the form
            // is pressed. One frame lets the form appear.
            var answer = PrivacyConsent.RequestConsentAsync();
            game.Step();
            var isAsked = game.Find<ConsentForm>() is { } form && Press(choose(form));
            return (game.Run(answer), isAsked);
        }

        // Returns true so that it can stand in the condition above and runs only if there is a
        // form.
        bool Press(Component button)
        {
            game.Tap(button);
            return true;
        }
    }
}
