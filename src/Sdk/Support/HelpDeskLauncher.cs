using Engine;

namespace Sdk.Support;

/// <summary>Opens the form in which players ask for help, with what the game knows already.</summary>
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
        var launcher = EnsureLauncher();
        launcher.SetRegion(region);
        launcher.Open();
    }

    public static void Close()
    {
        if (WebViewHelpDeskLauncher.Instance.Exists())
            WebViewHelpDeskLauncher.Instance.Close();
        Fields = null;
    }

    private static WebViewHelpDeskLauncher EnsureLauncher() => WebViewHelpDeskLauncher.Instance.Exists()
        ? WebViewHelpDeskLauncher.Instance
        : Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(HelpDeskLauncher))).Add(new WebViewHelpDeskLauncher());
}
