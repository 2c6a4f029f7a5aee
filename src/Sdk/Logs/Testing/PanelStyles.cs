using Engine;
using Engine.UI.Panels;

namespace Sdk.Logs.Testing;

internal static class PanelStyles
{
    public static readonly PanelStyle Text = PanelStyle.Label with { FontSize = 20, Wraps = true };
    public static readonly PanelStyle Note = Text with { FontSize = 17 };
    public static readonly PanelStyle Title = Text with { FontSize = 23, IsBold = true };
    public static readonly PanelStyle Button = PanelStyle.Button with { FontSize = 19, Wraps = true };
    public static readonly PanelStyle Toggle = PanelStyle.Label with { FontSize = 19 };
    public static readonly PanelStyle Field = PanelStyle.Field with { FontSize = 20, Height = 48 };
    public static readonly PanelStyle Box = PanelStyle.Box with { FontSize = 19, Background = new Color(0.08f, 0.09f, 0.11f, 0.97f) };

    private static readonly PanelStyle info = PanelStyle.Label with { FontSize = 15, Wraps = true, HasTags = false };
    private static readonly PanelStyle warning = info with { TextColor = new Color(1, 0.82f, 0.4f, 1) };
    private static readonly PanelStyle error = info with { TextColor = new Color(1, 0.5f, 0.5f, 1) };

    public static PanelStyle For(LogLevel level) => level switch { LogLevel.Info => info, LogLevel.Warning => warning, _ => error };
}
