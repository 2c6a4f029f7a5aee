namespace Game.UI.Widgets;

/// <summary>How a price looks.</summary>
internal static class CostColors
{
    public static readonly Color CanPay = Color.Parse("#00ff00");
    public static readonly Color CannotPay = Color.Parse("#ff0000");
    public static readonly Color Disabled = Color.Parse("#808080");
}
