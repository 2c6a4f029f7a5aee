namespace Engine.UI.Panels;

/// <summary>How a control of a panel looks. Take one of the styles below and change it by <c>with</c>.</summary>
public sealed record PanelStyle
{
    public static readonly PanelStyle Label = new();
    public static readonly PanelStyle Box = new() { Background = Color.Parse("#22162ecc"), IsCentered = true, Padding = 6 };
    public static readonly PanelStyle Button = new() { Background = Color.Parse("#5f5586f2"), IsCentered = true, Padding = 6 };
    public static readonly PanelStyle Field = new() { Background = Color.Parse("#120b1ae6"), Padding = 6 };

    public float FontSize { get; init; } = 16;

    public bool IsBold { get; init; }

    public bool Wraps { get; init; }

    /// <summary>When false, tags such as <c>&lt;b&gt;</c> are shown as text.</summary>
    public bool HasTags { get; init; } = true;

    public bool IsCentered { get; init; }

    public Color TextColor { get; init; } = Color.White;

    public Color Background { get; init; } = Color.Clear;

    public float Padding { get; init; } = 2;

    /// <summary>The height; 0 for as much as the text needs.</summary>
    public float Height { get; init; }
}
