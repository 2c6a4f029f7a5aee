/*
 * Supplies the base details popup with the hero item type and its panel.
 */
using Game.UI.Gear.Panels;

namespace Game.UI.Gear;

[InLobby]
public sealed class UIPopupHero : UIPopupDetails
{
    public required UIItemPanelHero itemPanel;

    protected override ItemType Kind => ItemType.Hero;

    protected override UIItemPanel Panel => itemPanel;
}
