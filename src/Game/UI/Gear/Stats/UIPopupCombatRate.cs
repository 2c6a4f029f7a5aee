using System.Globalization;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

/// <summary>What the player's power is made of.</summary>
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
        txtTotal.Content = Write(rate.CurrentCombatRate);
        txtWeapon.Content = Write(rate.WeaponCombat);
        txtEquip.Content = Write(rate.EquipmentCombat);
        txtEtc.Content = Write(rate.VipCombat);
    }

    private static string Write(int value) => value.ToString(CultureInfo.InvariantCulture);
}
