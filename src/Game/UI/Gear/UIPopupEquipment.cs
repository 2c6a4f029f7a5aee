using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Shows the details of a piece of armour.</summary>
[InLobby]
public sealed class UIPopupEquipment : UIPopupDetails
{
    public required UIItemPanelEquip itemPanel;

    protected override ItemType Kind => ItemType.Equipment;

    protected override UIItemPanel Panel => itemPanel;
}
