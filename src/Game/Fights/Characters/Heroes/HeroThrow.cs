/*
 * Throws grenades and refills the throw weapon after a delay. The run's data holds the number of
 * grenades, while the weapon's magazine is filled by Refill when a timer ends. A throw and a gift
 * of grenades each use their own timer, and only the one started by a throw blocks the next throw.
 */
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>The hero's grenades, which are thrown at the target, or straight ahead when there is none.</summary>
internal sealed class HeroThrow(APlayer hero)
{
    private readonly Cooldown throwTimer = new();
    private readonly Cooldown refill = new();

    private AWeaponThrow? Weapon => hero.GetThrowWeapon() as AWeaponThrow;

    public void Throw()
    {
        if (Weapon is not { } weapon || hero.IsLocked || hero.IsDead())
            return;
        if (throwTimer.IsRunning)
        {
            hero.GetUIManager().ShowToast(RowText.GetText("CanNotThrow"));
            return;
        }
        // The stored count decides, not the magazine, so an empty stock gives only a sound and
        // starts no timer.
        if (DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo() < 1)
        {
            hero.Sound?.PlayEmpty();
            return;
        }
        var from = hero.GetCenterPosition();
        var (direction, distance) = (hero.LastMoveDirection, weapon.GetRange());
        if (hero.GetDetectorTarget() is { } target)
        {
            // The grenade lands on a target within range, otherwise at full range towards it: with
            // range 5, a target 3 away gives 3, one 8 away gives 5.
            var way = target.GetPosition() - from;
            (direction, distance) = (way.ToUnit(), MathF.Min(distance, way.Length()));
        }
        weapon.ThrowAt(from + (distance * direction));
        weapon.Reload();
        hero.Fever.AddShot(weapon);
        ADungeonSound.Instance?.PlayGrenade();
        throwTimer.Start(weapon.GetReloadCooldown(), () => Refill(weapon));
        APlayer.CountRecord(RecordType.UseThrow);
    }

    /// <summary>Gives the hero more grenades. Returns false when the hero has no weapon to throw.</summary>
    public bool Add(int count)
    {
        if (hero.GetThrowWeapon() is not { } weapon)
            return false;
        var stored = DataBase.Current.GetDungeon().GetHero().GetThrowWeapon();
        stored.SetAmmo(stored.GetAmmo() + count);
        hero.RefreshWeaponHud();
        weapon.Reload();
        refill.Start(weapon.GetReloadCooldown(), () => Refill(weapon));
        return true;
    }

    public void Stop()
    {
        throwTimer.Stop();
        refill.Stop();
    }

    private static void Refill(AWeapon weapon)
    {
        // The weapon may have been put out of use while the timer ran.
        if (!weapon.IsActive())
            return;
        weapon.GetMagazine().Reload(perfect: false);
        weapon.Rearm();
    }
}
