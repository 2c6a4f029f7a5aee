using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>An icon by the name that it has in the tables.</summary>
public sealed class UIIcon : UIObject
{
    public Image? image;   // if not set, the icon is shown by the image on the same entity

    public void SetUp(string? spriteName)
    {
        image ??= Entity.GetOrAdd<Image>();
        image.Sprite = Icons.GetIcon(spriteName);
    }
}
