using Game.UI.Gear.Panels;
using Game.UI.Items;

namespace Game.UI.Gear;

/// <summary>Tells about a relic, wherever it is met. Those of the player can be levelled up there.</summary>
[InLobby]
public sealed class UIPopupRelicNew : UIPopup, IItemDetails
{
    public required UIItemPanelRelic itemPanel;

    public bool Tells(ItemType type) => type == ItemType.Relic;

    public void OpenFor(int itemId)
    {
        Open();
        SetUpItem(itemId, level: 1);
    }

    public void SetUpByUid(long uid)
    {
        itemPanel.SetUpByUid(uid);
        itemPanel.Refresh();
    }

    public void SetUpItem(int itemId, int level)
    {
        itemPanel.SetUpById(itemId);
        itemPanel.SetLevel(level);
        itemPanel.Refresh();
    }

    /// <summary>For a relic of somebody else.</summary>
    public void HideLevelUp() => itemPanel.HideLevelUp();
}
