using Game.UI.Gear.Panels;

namespace Game.UI.Weapons.Companions;

/// <summary>Shows the details of a companion.</summary>
[InLobby, InRun]
public sealed class UIPopupMovingWeapon : UIPopupDetails
{
    public required UIItemPanelMovingWeapon itemPanel;

    protected override ItemType Kind => ItemType.MovingWeapon;

    protected override UIItemPanel Panel => itemPanel;
}
