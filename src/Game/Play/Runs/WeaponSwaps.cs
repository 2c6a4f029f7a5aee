using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Play.Runs;

/// <summary>Puts another weapon into the hero's hands, into the run's record, and lets the screen know.</summary>
public sealed class WeaponSwaps(DungeonMode mode)
{
    private static DungeonHeroDataWrapper Hero => DataBase.Current.GetDungeon().GetHero();

    public Task ChangeMovingWeapon(int weaponId) => Change(APlayer.MovingWeaponIndex, Hero.GetMovingWeapon(), weaponId);

    public Task ChangeFixedWeapon(int weaponId, int enforce) => Change(APlayer.FixedWeaponIndex, Hero.GetFixedWeapon(), weaponId, enforce);

    /// <summary>Gives the hero the gun on which a wheel stands, improved as it says there.</summary>
    /// <returns>false when it is the one in his hand, no better than before</returns>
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

    /// <summary>More of what the hero throws, or something else from now on: what he has left counts on.</summary>
    public void AddThrowWeapon(int weaponId, int count)
    {
        if (mode.Player?.GetThrowWeapon()?.GetId() != weaponId || !mode.Player.AddThrowWeaponCount(count))
            ChangeThrowWeapon(weaponId, Hero.GetThrowWeapon().GetAmmo() + count).Forget();   // others may be on their way into his hand
    }

    private async Task Change(int slot, WeaponDataWrapper stored, int weaponId, int enforce = 0)
    {
        var isNew = mode.Player?.GetWeapon(slot)?.GetId() != weaponId;
        stored.SetId(weaponId);
        mode.Player?.BreakOffReload(slot);   // or the new one would wait until the old one was loaded
        mode.News.ReportWeaponLeaving(slot);
        var weapon = mode.Player is { } hero ? await hero.SetUpWeapon(slot, weaponId, enforce) : null;
        mode.News.ReportWeapon(slot);
        if (weapon == null || slot == APlayer.ThrowWeaponIndex)   // grenades stay in the bag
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
