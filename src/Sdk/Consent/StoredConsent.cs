using Engine;

namespace Sdk.Consent;

/// <summary>Asks the player once, with a form of the game, and stores his answer on this machine.</summary>
public sealed class StoredConsent(bool isNeeded) : IConsentPlatform
{
    private const string Key = "AdConsent";
    private const int Yes = 1;
    private const int No = 2;
    private const int YesToReports = 3;   // the player knew that reports leave this machine

    private bool isTested;

    public ConsentStatus Status => !IsAsked ? ConsentStatus.NotRequired : HasAgreed || Stored.GetInt(Key) == No ? ConsentStatus.Obtained : ConsentStatus.Required;

    public bool CanRequestAds => !IsAsked || HasAgreed;

    public bool IsFormAvailable => IsAsked;

    public PrivacyOptionsRequirementStatus PrivacyOptions => IsAsked ? PrivacyOptionsRequirementStatus.Required : PrivacyOptionsRequirementStatus.NotRequired;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private static bool HasAgreed => Stored.GetInt(Key) is var answer && (answer == YesToReports || (answer == Yes && !PrivacyConsent.SendsReports));

    private bool IsAsked => isNeeded || isTested;

    public void Update(ConsentRequest request, Action<string?> done)
    {
        isTested = request.TestDevices?.Contains(Runtime.Current.DeviceId) == true;
        done(null);
    }

    public void ShowFormIfRequired(Action<string?> done)
    {
        if (Status == ConsentStatus.Required)
            ShowForm(done);
        else
            done(null);
    }

    public void ShowForm(Action<string?> done) => ConsentForm.Ask(mayChoose =>
    {
        Stored.SetInt(Key, !mayChoose ? No : PrivacyConsent.SendsReports ? YesToReports : Yes);
        done(null);
    });

    public void Reset() => Stored.Delete(Key);
}
