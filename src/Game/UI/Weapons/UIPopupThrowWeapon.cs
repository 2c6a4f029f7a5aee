/*
 * Supplies the inherited details popup with the throw weapon item type and the panel that belongs
 * to it.
 */
using Game.UI.Gear.Panels;

namespace Game.UI.Weapons;

/// <summary>Shows the details of a grenade.</summary>
[InLobby, InRun]
public sealed class UIPopupThrowWeapon : UIPopupDetails
{
    public required UIItemPanelThrowWeapon itemPanel;

    protected override ItemType Kind => ItemType.ThrowWeapon;

    protected override UIItemPanel Panel => itemPanel;
}
