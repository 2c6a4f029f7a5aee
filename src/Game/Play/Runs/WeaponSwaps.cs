using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Play.Runs;

/// <summary>Changes the hero's weapons, in the scene as well as in the save, and tells the views.</summary>
public sealed class WeaponSwaps(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    public Task ChangeMovingWeapon(int weaponId) => Change(APlayer.MovingWeaponIndex, Hero.GetMovingWeapon(), weaponId);

    public Task ChangeFixedWeapon(int weaponId, int enforce) => Change(APlayer.FixedWeaponIndex, Hero.GetFixedWeapon(), weaponId, enforce);

    /// <returns>false if the hero already has this gun at the same level</returns>
    public bool TakeFromWheel(int weaponId, int enforce)
    {
        var (gun, isHeld) = (Hero.GetFixedWeapon(), mode.Player?.GetFixedWeapon()?.GetId() == weaponId);
        var isBetter = !isHeld || gun.GetEnforce() < enforce;
        while (isHeld && gun.GetEnforce() < enforce)
            gun.AddEnforce();
        ChangeFixedWeapon(weaponId, gun.GetEnforce()).Forget();
        if (!isHeld)
            ADungeonSound.Instance?.PlayGetItem();
        else if (isBetter)
            ShowGrade(weaponId);
        return isBetter;
    }

    public Task ChangeThrowWeapon(int weaponId, int ammo)
    {
        Hero.GetThrowWeapon().SetAmmo(ammo);
        return Change(APlayer.ThrowWeaponIndex, Hero.GetThrowWeapon(), weaponId);
    }

    /// <summary>Adds grenades. If they are of another kind, those that the hero has left become that kind.</summary>
    public void AddThrowWeapon(int weaponId, int count)
    {
        if (mode.Player?.GetThrowWeapon()?.GetId() != weaponId || !mode.Player.AddThrowWeaponCount(count))
            ChangeThrowWeapon(weaponId, Hero.GetThrowWeapon().GetAmmo() + count).Forget();   // not awaited, since other weapons may still be loading for this slot
    }

    private async Task Change(int slot, WeaponDataWrapper stored, int weaponId, int enforce = 0)
    {
        var isNew = mode.Player?.GetWeapon(slot)?.GetId() != weaponId;
        stored.SetId(weaponId);
        mode.Player?.BreakOffReload(slot);   // otherwise the new weapon could not shoot before the old one's reload is over
        mode.News.ReportWeaponLeaving(slot);
        var weapon = mode.Player is { } hero ? await hero.SetUpWeapon(slot, weaponId, enforce) : null;
        mode.News.ReportWeapon(slot);
        if (weapon == null || slot == APlayer.ThrowWeaponIndex)   // grenades are not shown in the hero's hand
            return;
        mode.Player?.ChangeWeapon(slot);
        if (isNew)
            ShowGrade(weaponId);
    }

    private void ShowGrade(int weaponId)
    {
        if (mode.Player is { } hero)
            AEffect.ShowGrade(hero, DataBase.Current.Tables.FindItem(weaponId).ItemGrade, hero.Transform.Position);
    }
}
