using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Shows the details of a relic. The player's own relics can be levelled up here.</summary>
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

    /// <summary>Hides the button for the next level, for relics that belong to another player.</summary>
    public void HideLevelUp() => itemPanel.HideLevelUp();
}
