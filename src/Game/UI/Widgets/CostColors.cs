namespace Game.UI.Widgets;

/// <summary>How a price looks.</summary>
internal static class CostColors
{
    public static readonly Color CanPay = Color.Parse("#a9e86a");
    public static readonly Color CannotPay = Color.Parse("#ff9a8a");
    public static readonly Color Disabled = Color.Parse("#c9cede");

    /// <summary>For a number within a text: red when the player has too little.</summary>
    public static string Mark(string number, bool isShort) => isShort ? $"<color=red>{number}</color>" : number;
}
