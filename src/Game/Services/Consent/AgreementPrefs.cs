using Sdk.Consent;

namespace Game.Services.Consent;

/// <summary>What the player has agreed to, as kept in the stored settings, and which reports that allows.</summary>
public static class AgreementPrefs
{
    private const string TermsKey = "AgreementTermsKey";
    private const string PrivacyKey = "AgreementPrivacyPolicyKey";
    private const string OptionalKey = "AgreementOptionalPrivacyPolicyKey";
    private const string EachPointKey = "AgreementForEachPoint";
    private const string ReportsKey = "AgreementToReports";   // whether the player was told that reports leave his computer

    /// <summary>Whether the player is asked to agree to each point separately, as in Korea. Elsewhere players agree to all points at once.</summary>
    public static bool AsksForEachPoint => RowText.GetSystemLanguage() == Language.KR;

    /// <summary>Whether the makers, and services that work for them, may be told how the game is played.</summary>
    public static bool AllowsReports => Stored.GetInt(PrivacyKey) == 1;

    /// <summary>Whether services that choose advertisements or offers for the player may be told how the game is played.</summary>
    public static bool AllowsAdvertising =>
        AllowsReports && QelAdMediationNativeManager.Instance.CanRequestAds() && (!WasAskedForEachPoint || Stored.GetInt(OptionalKey) == 1);

    // Whether the player was asked about each point. Stored with the answer, as the computer's language may have changed since.
    private static bool WasAskedForEachPoint => Stored.GetInt(EachPointKey, AsksForEachPoint ? 1 : 0) == 1;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    /// <summary>
    /// Whether the player has agreed to the terms and the privacy policy, without which the game does not start. Who has agreed while no reports left his
    /// computer is asked again once they do.
    /// </summary>
    public static bool HasAgreed() => Stored.Has(TermsKey) && Stored.Has(PrivacyKey) && (!PrivacyConsent.SendsReports || Stored.GetInt(ReportsKey) == 1);

    public static void SaveAgreement(bool terms, bool privacy, bool optional)
    {
        Stored.SetInt(TermsKey, terms ? 1 : 0);
        Stored.SetInt(PrivacyKey, privacy ? 1 : 0);
        Stored.SetInt(OptionalKey, optional ? 1 : 0);
        Stored.SetInt(EachPointKey, AsksForEachPoint ? 1 : 0);
        Stored.SetInt(ReportsKey, PrivacyConsent.SendsReports ? 1 : 0);
    }
}
