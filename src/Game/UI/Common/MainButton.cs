using Engine.UI;

namespace Game.UI.Common;

/// <summary>
/// Colours the buttons of a view: gold for the one that most players want to press next, preferably one that costs nothing, and teal for all others. A button
/// that can do nothing now is grey, see <see cref="Button.LooksDisabled"/>.
/// </summary>
internal static class MainButton
{
    public static void ShowAsMain(this Button button, bool isMain) => button.SetFace(isMain ? "ui/button-gold" : "ui/button-teal");
}
