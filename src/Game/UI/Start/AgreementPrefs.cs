namespace Game.UI.Start;

/// <summary>What the player has agreed to, among the stored settings.</summary>
public static class AgreementPrefs
{
    private const string TermsKey = "AgreementTermsKey";
    private const string PrivacyKey = "AgreementPrivacyPolicyKey";
    private const string OptionalKey = "AgreementOptionalPrivacyPolicyKey";

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    /// <summary>Whether the player has answered what the game cannot go without.</summary>
    public static bool HasAgreed() => Stored.Has(TermsKey) && Stored.Has(PrivacyKey);

    public static void SaveAgreement(bool terms, bool privacy, bool optional)
    {
        Stored.SetInt(TermsKey, terms ? 1 : 0);
        Stored.SetInt(PrivacyKey, privacy ? 1 : 0);
        Stored.SetInt(OptionalKey, optional ? 1 : 0);
        Stored.Save();
    }
}
