namespace Engine.UI.Panels;

/// <summary>How a control of a panel looks. Take one of those below and change what differs with <c>with</c>.</summary>
public sealed record PanelStyle
{
    public static readonly PanelStyle Label = new();
    public static readonly PanelStyle Box = new() { Background = Color.Parse("#22162ecc"), IsCentered = true, Padding = 6 };
    public static readonly PanelStyle Button = new() { Background = Color.Parse("#5f5586f2"), IsCentered = true, Padding = 6 };
    public static readonly PanelStyle Field = new() { Background = Color.Parse("#120b1ae6"), Padding = 6 };

    public float FontSize { get; init; } = 16;

    public bool IsBold { get; init; }

    public bool Wraps { get; init; }

    /// <summary>False shows tags such as <c>&lt;b&gt;</c> as they stand.</summary>
    public bool HasTags { get; init; } = true;

    public bool IsCentered { get; init; }

    public Color TextColor { get; init; } = Color.White;

    public Color Background { get; init; } = Color.Clear;

    /// <summary>Between the words and the edge.</summary>
    public float Padding { get; init; } = 2;

    /// <summary>0 for as high as the words need.</summary>
    public float Height { get; init; }
}
