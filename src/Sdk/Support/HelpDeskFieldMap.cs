namespace Sdk.Support;

/// <summary>Under which name the form knows a field.</summary>
public static class HelpDeskFieldMap
{
    /// <summary>Empty when the form of that region has no such field.</summary>
    public static string Resolve(DomType kind, HelpDeskRegion region) => kind switch
    {
        DomType.EmailAddress => "request_anonymous_requester_email",
        DomType.Title => "request_subject",
        DomType.Description => "request_description",
        _ => HelpDeskConfig.Instance.GetFields(region).TryGetValue(kind, out var number) ? $"request_custom_fields_{number}" : "",
    };
}
