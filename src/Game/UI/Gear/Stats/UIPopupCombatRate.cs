using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

/// <summary>Shows the parts that add up to the player's combat rate, the number for the total strength.</summary>
[InLobby]
public sealed class UIPopupCombatRate : UIPopup
{
    public required Text txtTotal;
    public required Text txtWeapon;
    public required Text txtEquip;
    public required Text txtEtc;

    protected override void OnOpen()
    {
        base.OnOpen();
        if (this.GetCombatRate() is not { } rate)
            return;
        txtTotal.Content = $"{rate.CurrentCombatRate}";
        txtWeapon.Content = $"{rate.WeaponCombat}";
        txtEquip.Content = $"{rate.EquipmentCombat}";
        txtEtc.Content = $"{rate.VipCombat}";
    }
}
