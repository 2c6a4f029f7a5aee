using Game.UI.Gear.Panels;
using Game.UI.Items;

namespace Game.UI.Gear;

/// <summary>Tells about a piece of armour, wherever it is met.</summary>
[InLobby]
public sealed class UIPopupEquipment : UIPopup, IItemDetails
{
    public required UIItemPanelEquip itemPanel;

    public bool Tells(ItemType type) => type == ItemType.Equipment;

    public void OpenFor(int itemId)
    {
        Open();
        SetUpById(itemId);
    }

    public void SetUpByUid(long uid)
    {
        itemPanel.SetUpByUid(uid);
        itemPanel.Refresh();
    }

    public void SetUpById(int id)
    {
        itemPanel.SetUpById(id);
        itemPanel.Refresh();
    }

    /// <summary>For a piece of somebody else.</summary>
    public void SetUpByIdAndLevel(int id, int level)
    {
        itemPanel.SetUpById(id);
        itemPanel.SetPlusLevel(level);
        itemPanel.Refresh();
    }
}
