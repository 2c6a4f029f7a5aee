using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>The sign of a weapon's way to fire.</summary>
public sealed class UIWeaponSubCategory : UIObject
{
    public Image? image;   // else the one beside it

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
