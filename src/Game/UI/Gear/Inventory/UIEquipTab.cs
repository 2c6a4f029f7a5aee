/*
 * Takes the tab's id from the category's number in Init, which overwrites an id set before
 * base.Init returned.
 */
using Game.UI.Common;

namespace Game.UI.Gear.Inventory;

/// <summary>A tab for armour or for weapons.</summary>
public sealed class UIEquipTab : UITab
{
    public EquipmentLevelUpCategory category;
    public Entity? redDot;
    public bool ableRedDot;

    public EquipmentLevelUpCategory Category => category;

    protected override void Init()
    {
        base.Init();
        id = (int)category;
    }
}
