using Game.UI.Gear.Panels;

namespace Game.UI.Weapons;

/// <summary>Shows the details of a large gun.</summary>
[InLobby, InRun]
public sealed class UIPopupFixedWeapon : UIPopupDetails
{
    public required UIItemPanelFixedWeapon itemPanel;

    protected override ItemType Kind => ItemType.FixedWeapon;

    protected override UIItemPanel Panel => itemPanel;
}
