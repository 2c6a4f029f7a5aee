using Engine;

namespace Sdk.Support;

/// <summary>
/// Opens the form in which players ask for help. A desktop has no web view, so the browser shows it and gets what the game
/// knows with the address.
/// </summary>
public static class HelpDeskLauncher
{
    /// <summary>Of the form that was opened last.</summary>
    public static HelpDeskRegion Region { get; private set; }

    /// <summary>What has been written into the form so far; null once it was closed.</summary>
    public static HelpDeskRequestFields? Fields { get; private set; }

    /// <summary>What was given before stays unless it is given anew.</summary>
    public static void Open(HelpDeskRegion region, params ReadOnlySpan<(DomType Kind, string Value)> values)
    {
        Region = region;
        Fields ??= new HelpDeskRequestFields();
        foreach (var (kind, value) in values)
            Fields.Set(kind, value);
        var link = HelpDeskConfig.Instance.GetUrl(region);
        if (string.IsNullOrWhiteSpace(link))
        {
            Log.Error("[HelpDesk] There is no address, so nothing opens.");
            return;
        }
        foreach (var (kind, value) in Fields.Filled)
        {
            if (HelpDeskFieldMap.Resolve(kind, region) is { Length: > 0 } name)
                link = UICouponLink.SetQueryParameter(link, name, value);
        }
        Runtime.Current.Application.OpenAddress(link);
    }

    public static void Close() => Fields = null;
}
