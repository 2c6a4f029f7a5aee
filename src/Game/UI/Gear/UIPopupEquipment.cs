using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Tells about a piece of armour.</summary>
[InLobby]
public sealed class UIPopupEquipment : UIPopupDetails
{
    public required UIItemPanelEquip itemPanel;

    protected override ItemType Kind => ItemType.Equipment;

    protected override UIItemPanel Panel => itemPanel;

    /// <summary>For a piece of somebody else.</summary>
    public void SetUpByIdAndLevel(int id, int level)
    {
        itemPanel.SetUpById(id);
        itemPanel.SetPlusLevel(level);
        itemPanel.Refresh();
    }
}
