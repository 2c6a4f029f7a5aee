using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

/// <summary>Shows the details of a hero.</summary>
[InLobby]
public sealed class UIPopupHero : UIPopupDetails
{
    public required UIItemPanelHero itemPanel;

    protected override ItemType Kind => ItemType.Hero;

    protected override UIItemPanel Panel => itemPanel;
}
