namespace Game.UI.Widgets;

internal static class CostColors
{
    public static readonly Color CanPay = Color.Parse("#a9e86a");
    public static readonly Color CannotPay = Color.Parse("#ff9a8a");
    public static readonly Color Disabled = Color.Parse("#c9cede");

    /// <summary>Colours a number within a text red if the player has too little.</summary>
    public static string Mark(string number, bool isShort) => isShort ? $"<color=red>{number}</color>" : number;
}
