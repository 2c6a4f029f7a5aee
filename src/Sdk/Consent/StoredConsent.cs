using Engine;

namespace Sdk.Consent;

/// <summary>Asks the player once, with a form of the game, and stores his answer on this machine.</summary>
public sealed class StoredConsent(bool isNeeded) : IConsentPlatform
{
    private const string Key = "AdConsent";
    private const int Yes = 1;
    private const int No = 2;

    private bool isTested;

    public ConsentStatus Status => !IsAsked ? ConsentStatus.NotRequired : Stored.Has(Key) ? ConsentStatus.Obtained : ConsentStatus.Required;

    public bool CanRequestAds => !IsAsked || Stored.GetInt(Key) == Yes;

    public bool IsFormAvailable => IsAsked;

    public PrivacyOptionsRequirementStatus PrivacyOptions => IsAsked ? PrivacyOptionsRequirementStatus.Required : PrivacyOptionsRequirementStatus.NotRequired;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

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
        Stored.SetInt(Key, mayChoose ? Yes : No);
        done(null);
    });

    public void Reset() => Stored.Delete(Key);
}
