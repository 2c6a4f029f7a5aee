using Engine;

namespace Sdk.Support;

/// <summary>Opens the form in which players ask for help. A desktop has no web view, so the browser shows it, and the player fills it in.</summary>
public static class HelpDeskLauncher
{
    public static void Open(HelpDeskRegion region)
    {
        var link = HelpDeskConfig.Instance.GetUrl(region);
        if (string.IsNullOrWhiteSpace(link))
            Log.Error("[HelpDesk] There is no address, so nothing opens.");
        else
            Runtime.Current.Application.OpenAddress(link);
    }
}
