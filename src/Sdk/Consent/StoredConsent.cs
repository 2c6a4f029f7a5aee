using Engine;

namespace Sdk.Consent;

/// <summary>Asks with a form of our own, once, and keeps the answer on this machine.</summary>
public sealed class StoredConsent(bool isNeeded) : IConsentPlatform
{
    private const string Key = "AdConsent";
    private const int Yes = 1;
    private const int No = 2;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public bool CanRequestAds => !isNeeded || Stored.GetInt(Key) == Yes;

    public bool IsFormAvailable => isNeeded;

    public void Update(ConsentRequest request, Action<string?> done) => done(null);

    public void ShowFormIfRequired(Action<string?> done)
    {
        if (!isNeeded || Stored.Has(Key))
        {
            done(null);
            return;
        }
        ConsentForm.Ask(mayChoose =>
        {
            Stored.SetInt(Key, mayChoose ? Yes : No);
            Stored.SaveInBackground();
            done(null);
        });
    }

    public void Reset()
    {
        Stored.Delete(Key);
        Stored.SaveInBackground();
    }
}
