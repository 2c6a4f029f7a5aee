using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>The sign for a weapon's way of firing.</summary>
public sealed class UIWeaponSubCategory : UIObject
{
    public Image? image;   // if not set, the sign is shown by the image on the same entity

    public void SetUp(WeaponSubCategory category)
    {
        image ??= Entity.GetOrAdd<Image>();
        image.Sprite = Icons.GetIcon(category switch
        {
            WeaponSubCategory.Point => "icon/type-point",
            WeaponSubCategory.Area => "icon/type-area",
            WeaponSubCategory.Bow => "icon/type-bow",
            WeaponSubCategory.Etc => "icon/type-odd",
            _ => null,
        });
    }
}
