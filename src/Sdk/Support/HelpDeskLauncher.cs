using Engine;

namespace Sdk.Support;

/// <summary>Opens the form in which players ask for help, with the values that the game knows.</summary>
public static class HelpDeskLauncher
{
    /// <summary>The region of the form that was last opened.</summary>
    public static HelpDeskRegion Region { get; private set; }

    /// <summary>The values for the form that is open; null when it is closed.</summary>
    public static HelpDeskRequestFields? Fields { get; private set; }

    /// <summary>Opens the form. Values from an earlier call are kept unless they are given again.</summary>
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
