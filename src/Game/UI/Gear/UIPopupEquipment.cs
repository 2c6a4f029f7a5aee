using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

[InLobby]
public sealed class UIPopupEquipment : UIPopupDetails
{
    public required UIItemPanelEquip itemPanel;

    protected override ItemType Kind => ItemType.Equipment;

    protected override UIItemPanel Panel => itemPanel;

    /// <summary>Shows a piece of armour that belongs to another player.</summary>
    public void SetUpByIdAndLevel(int id, int level)
    {
        itemPanel.SetUpById(id);
        itemPanel.SetPlusLevel(level);
        itemPanel.Refresh();
    }
}
