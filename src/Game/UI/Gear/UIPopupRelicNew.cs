using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Tells about a relic. Those of the player can be levelled up there.</summary>
[InLobby]
public sealed class UIPopupRelicNew : UIPopupDetails
{
    public required UIItemPanelRelic itemPanel;

    protected override ItemType Kind => ItemType.Relic;

    protected override UIItemPanel Panel => itemPanel;

    public override void OpenFor(int itemId)
    {
        Open();
        SetUpItem(itemId, level: 1);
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
