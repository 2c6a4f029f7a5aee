using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Shows the details of a relic. The player's own relics can be levelled up here.</summary>
[InLobby]
public sealed class UIPopupRelicNew : UIPopupDetails
{
    public required UIItemPanelRelic itemPanel;

    protected override ItemType Kind => ItemType.Relic;

    protected override UIItemPanel Panel => itemPanel;
}
