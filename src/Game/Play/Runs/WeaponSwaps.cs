using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;

namespace Game.Play.Runs;

/// <summary>Puts another weapon into the hero's hands, into the run's record, and lets the screen know.</summary>
public sealed class WeaponSwaps(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    public async Task ChangeMovingWeapon(int weaponId)
    {
        Hero.GetMovingWeapon().SetId(weaponId);
        mode.News.ReportWeaponLeaving(APlayer.MovingWeaponIndex);
        var weapon = await SetUpWeapon(APlayer.MovingWeaponIndex, weaponId, 0);
        mode.News.ReportWeapon(APlayer.MovingWeaponIndex);
        if (weapon != null)
            mode.Player?.ChangeWeapon(APlayer.MovingWeaponIndex);
    }

    public async Task ChangeFixedWeapon(int weaponId, int enforce)
    {
        Hero.GetFixedWeapon().SetId(weaponId);
        mode.News.ReportWeaponLeaving(APlayer.FixedWeaponIndex);
        var weapon = await SetUpWeapon(APlayer.FixedWeaponIndex, weaponId, enforce);
        mode.News.ReportWeapon(APlayer.FixedWeaponIndex);
        if (weapon != null)
            mode.Player?.ChangeWeapon(APlayer.FixedWeaponIndex);
    }

    public async Task ChangeThrowWeapon(int weaponId, int ammo)
    {
        Hero.GetThrowWeapon().SetId(weaponId);
        Hero.GetThrowWeapon().SetAmmo(Math.Max(0, ammo));
        mode.News.ReportWeaponLeaving(APlayer.ThrowWeaponIndex);
        await SetUpWeapon(APlayer.ThrowWeaponIndex, weaponId, 0);
        mode.News.ReportWeapon(APlayer.ThrowWeaponIndex);
    }

    private async Task<AWeapon?> SetUpWeapon(int slot, int weaponId, int enforce)
    {
        var weapon = mode.Player is { } hero ? await hero.SetUpWeapon(slot, weaponId, enforce) : null;
        weapon?.GetMagazine()?.Reload(perfect: false);
        return weapon;
    }
}
