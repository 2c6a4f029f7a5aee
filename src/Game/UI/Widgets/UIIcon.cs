using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>An icon that tables name.</summary>
public sealed class UIIcon : UIObject
{
    public Image? image;   // else the one beside it

    public void SetUp(string? spriteName)
    {
        image ??= Entity.GetOrAdd<Image>();
        image.Sprite = Icons.GetIcon(spriteName);
    }
}
