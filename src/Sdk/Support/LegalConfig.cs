namespace Sdk.Support;

/// <summary>Where players read the terms of service and the privacy policy. Without an address it is a page of our own.</summary>
public sealed class LegalConfig
{
    public string termsUrl = "";
    public string krTermsUrl = "";
    public string privacyUrl = "";
    public string krPrivacyUrl = "";

    public static LegalConfig Instance
    {
        get => field ??= SupportSettings.Read<LegalConfig>();
        set;
    }

    public string GetTermsUrl(HelpDeskRegion region) => HousePages.Find(region == HelpDeskRegion.KR ? krTermsUrl : termsUrl, "terms");

    public string GetPrivacyUrl(HelpDeskRegion region) => HousePages.Find(region == HelpDeskRegion.KR ? krPrivacyUrl : privacyUrl, "privacy");
}
