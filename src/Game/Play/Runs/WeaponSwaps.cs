using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;
using Game.UI.Pages;

namespace Game.Play.Runs;

/// <summary>Puts another weapon into the hero's hands, into the run's record, and into the slots of the screen.</summary>
public sealed class WeaponSwaps(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    private PageDungeon? Page => mode.GetCurrentPage() as PageDungeon;

    public async Task ChangeMovingWeapon(int weaponId)
    {
        Hero.GetMovingWeapon().SetId(weaponId);
        Page?.UnbindMovingWeapon();
        var weapon = await SetUpWeapon(APlayer.MovingWeaponIndex, weaponId, 0);
        Page?.BindMovingWeapon();
        if (weapon != null)
            mode.Player?.ChangeWeapon(APlayer.MovingWeaponIndex);
    }

    public async Task ChangeFixedWeapon(int weaponId, int enforce)
    {
        Hero.GetFixedWeapon().SetId(weaponId);
        Page?.UnbindFixedWeapon();
        var weapon = await SetUpWeapon(APlayer.FixedWeaponIndex, weaponId, enforce);
        Page?.BindFixedWeapon();
        if (weapon != null)
            mode.Player?.ChangeWeapon(APlayer.FixedWeaponIndex);
    }

    public async Task ChangeThrowWeapon(int weaponId, int ammo)
    {
        Hero.GetThrowWeapon().SetId(weaponId);
        Hero.GetThrowWeapon().SetAmmo(Math.Max(0, ammo));
        Page?.UnbindThrowWeapon();
        await SetUpWeapon(APlayer.ThrowWeaponIndex, weaponId, 0);
        Page?.BindThrowWeapon();
    }

    private async Task<AWeapon?> SetUpWeapon(int slot, int weaponId, int enforce)
    {
        var weapon = mode.Player is { } hero ? await hero.SetUpWeapon(slot, weaponId, enforce) : null;
        weapon?.GetMagazine()?.Reload(perfect: false);
        return weapon;
    }
}
