namespace Sdk.Support;

/// <summary>Finds the names that the form of the help desk uses for its fields.</summary>
public static class HelpDeskFieldMap
{
    /// <summary>The name of a field; empty when the form of that region does not have it.</summary>
    public static string Resolve(DomType kind, HelpDeskRegion region) => kind switch
    {
        DomType.EmailAddress => "request_anonymous_requester_email",
        DomType.Title => "request_subject",
        DomType.Description => "request_description",
        _ => HelpDeskConfig.Instance.GetFields(region).TryGetValue(kind, out var number) ? $"request_custom_fields_{number}" : "",
    };

    /// <summary>The name of such a field in older forms; empty when there is none.</summary>
    public static string FindFallback(DomType kind) => kind switch
    {
        DomType.UseDeviceType => "7--input",
        DomType.ClientVersion => "8--input",
        _ => "",
    };

    /// <summary>The labels that the form may show for the field, separated by "|".</summary>
    public static string FindAliases(DomType kind) => kind switch
    {
        DomType.EmailAddress => "이메일 주소|Email address|Your email address",
        DomType.Title => "제목|Subject",
        DomType.Description => "설명|Description|How can we help you?",
        DomType.PurchaseAccount => "구글 결제 계정|Google 결제 계정|Purchase account|Google Play account",
        DomType.UseDeviceType => "휴대폰(기기) 모델명|기기 모델명|모바일 기기 모델명|Mobile (device) model name|Device model|デバイスモデル",
        DomType.ClientVersion => "버전|앱 버전|Version|App version|現在のバージョン",
        _ => "",
    };

    /// <summary>Adds the values that the game knows to the link, so that the form opens with them.</summary>
    public static string AddTo(string link, HelpDeskRequestFields fields, HelpDeskRegion region)
    {
        foreach (var (kind, value) in fields.Filled)
        {
            if (Resolve(kind, region) is { Length: > 0 } name)
                link = UICouponLink.SetQueryParameter(link, name, value);
        }
        return link;
    }
}
