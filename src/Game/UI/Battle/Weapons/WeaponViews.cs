using Game.Fights.Weapons;

namespace Game.UI.Battle.Weapons;

/// <summary>Connects the weapon slots of the battle screen with the hero's weapons. Before a weapon is replaced, the old one must be unbound.</summary>
public sealed class WeaponViews(UIPageDungeon screen)
{
    private readonly UIFixedWeaponMagazine? floating = screen.GetUIManager().FindObject<UIFixedWeaponMagazine>();

    public void BindMovingWeapon(AWeapon? weapon)
    {
        if (screen.GetMovingWeaponSlot() is not { } slot)
            return;
        if (weapon == null)
        {
            slot.Close();
            return;
        }
        Bind(weapon, slot);
        weapon.NotifyAmmo();
        slot.Open();
    }

    public void UnbindMovingWeapon(AWeapon? weapon)
    {
        if (weapon != null && screen.GetMovingWeaponSlot() is { } slot)
            Unbind(weapon, slot);
    }

    public void BindFixedWeapon(AWeapon? weapon)
    {
        if (screen.GetFixedWeaponSlot() is not { } slot)
            return;
        if (weapon == null)
        {
            slot.Close();
            floating?.Close();
            return;
        }
        Bind(weapon, slot);
        if (floating != null)
        {
            weapon.OnReload += floating.StartReload;
            weapon.OnReloadBroken += floating.StopReload;
            weapon.OnUpdateAmmo += floating.SetAmmo;
        }
        slot.Open();
        floating?.Open();
        weapon.NotifyAmmo();
    }

    public void UnbindFixedWeapon(AWeapon? weapon)
    {
        if (weapon == null || screen.GetFixedWeaponSlot() is not { } slot)
            return;
        Unbind(weapon, slot);
        if (floating == null)
            return;
        weapon.OnReload -= floating.StartReload;
        weapon.OnReloadBroken -= floating.StopReload;
        weapon.OnUpdateAmmo -= floating.SetAmmo;
    }

    private static void Bind(AWeapon weapon, UIWeaponSlot slot)
    {
        weapon.OnEquip += slot.SetSelected;
        weapon.OnReload += slot.StartReload;
        weapon.OnReloadBroken += slot.StopReload;
        weapon.OnUpdateAmmo += slot.SetAmmo;
        slot.SetUp(weapon.GetId(), weapon.GetLevel());
        slot.SetSelected(weapon.Entity.ActiveSelf);   // the hero may have changed to another weapon between two rooms
    }

    private static void Unbind(AWeapon weapon, UIWeaponSlot slot)
    {
        weapon.OnEquip -= slot.SetSelected;
        weapon.OnReload -= slot.StartReload;
        weapon.OnReloadBroken -= slot.StopReload;
        weapon.OnUpdateAmmo -= slot.SetAmmo;
    }
}
