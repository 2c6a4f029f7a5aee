using Sdk.Consent;

namespace Game.Services.Consent;

/// <summary>What the player has agreed to, among the stored settings, and who may hear of him for that.</summary>
public static class AgreementPrefs
{
    private const string TermsKey = "AgreementTermsKey";
    private const string PrivacyKey = "AgreementPrivacyPolicyKey";
    private const string OptionalKey = "AgreementOptionalPrivacyPolicyKey";
    private const string EachPointKey = "AgreementForEachPoint";

    /// <summary>Players in Korea agree to each point, others to all at once.</summary>
    public static bool AsksForEachPoint => RowText.GetSystemLanguage() == Language.KR;

    /// <summary>The makers, and services that work for them, may hear how the game is played.</summary>
    public static bool AllowsReports => Stored.GetInt(PrivacyKey) == 1;

    /// <summary>Services may hear of it that choose by it what they offer to the player.</summary>
    public static bool AllowsAdvertising =>
        AllowsReports && QelAdMediationNativeManager.Instance.CanRequestAds() && (!WasAskedForEachPoint || Stored.GetInt(OptionalKey) == 1);

    // His computer may speak another language by now.
    private static bool WasAskedForEachPoint => Stored.GetInt(EachPointKey, AsksForEachPoint ? 1 : 0) == 1;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    /// <summary>Whether the player has answered what the game cannot go without.</summary>
    public static bool HasAgreed() => Stored.Has(TermsKey) && Stored.Has(PrivacyKey);

    public static void SaveAgreement(bool terms, bool privacy, bool optional)
    {
        Stored.SetInt(TermsKey, terms ? 1 : 0);
        Stored.SetInt(PrivacyKey, privacy ? 1 : 0);
        Stored.SetInt(OptionalKey, optional ? 1 : 0);
        Stored.SetInt(EachPointKey, AsksForEachPoint ? 1 : 0);
    }
}
