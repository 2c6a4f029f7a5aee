using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>
/// One button of each view is gold: the one that most players want next, above all if it costs nothing. The others are
/// teal.
/// </summary>
internal static class MainButton
{
    public static void ShowAsMain(this Button button, bool isMain) =>
        button.Entity.Get<Image>()?.SetSprite(isMain ? "ui/button-gold" : "ui/button-teal");
}
