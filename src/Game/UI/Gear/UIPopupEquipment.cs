using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Tells about a piece of armour, wherever it is met.</summary>
public sealed class UIPopupEquipment : UIPopup
{
    public required UIItemPanelEquip itemPanel;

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
