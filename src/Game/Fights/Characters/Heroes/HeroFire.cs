using System.Numerics;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Fights.Characters.Heroes;

/// <summary>Lets the hero fire by itself: the large gun while the hero stands with a target in reach, the small weapon while it walks.</summary>
internal sealed class HeroFire(APlayer hero)
{
    private const float StandsWithin = 0.1f;
    private const float RetrySec = 0.1f;
    private const int MostRetries = 5;   // after so many attempts the hero gives up a target that is out of reach or behind a wall
    private const float PerfectReloadChance = 0.15f;

    private readonly Cooldown reloadTimer = new();
    private AWeapon? weaponInReload;
    private Vector3 fixedFireAnchor;   // where the hero has stopped to fire the large gun
    private bool wasCarried;           // whether the hero was being moved (by a dash, say) in the last frame; physics steps of this frame may still move it
    private double fixedFireRetryTime;
    private int retries;

    public FireState State { get; set; }

    public bool IsReloading => reloadTimer.IsRunning;

    /// <summary>Tells in each frame whether a dash or push is moving the hero. That does not count as walking, so the large gun can go on firing.</summary>
    public void Carry(bool isUnderWay)
    {
        if (isUnderWay || wasCarried)
            TakeStand();
        wasCarried = isUnderWay;
    }

    public void Stop() => BreakOffReload(weaponInReload);

    public void Tick(float deltaTime)
    {
        switch (State)
        {
            case FireState.NoneFire:
                HoldFire();
                break;
            case FireState.MovingFire:
                FireMoving(deltaTime);
                break;
            case FireState.FixedFire:
                FireFixed(deltaTime);
                break;
        }
    }

    public void Reload(bool perfectReload)
    {
        if (hero.GetCurrentWeapon() is not { } weapon)
            return;
        if (!perfectReload)
        {
            if (!reloadTimer.IsRunning)
                weaponInReload = weapon;
            weapon.Reload(reloadTimer);
            return;
        }
        hero.ShowPerfectReload();
        ADungeonSound.Instance?.PlayPerfectReload();
        weapon.GetMagazine().Reload(perfect: true);
        weapon.NotifyAmmo();
    }

    public void ReloadFixedWeapon()
    {
        if (hero.GetFixedWeapon() is not { } weapon || weapon.IsMagazineFull())
            return;
        if (hero.GetCurrentSlot() != APlayer.FixedWeaponIndex)
            hero.TakeWeapon(APlayer.FixedWeaponIndex);
        if (reloadTimer.IsRunning && weaponInReload is { } other && other != weapon)
        {
            BreakOffReload(other);
            other.Rearm();   // fills the other weapon at once: its reload was just broken off, and nothing would start it again
        }
        weapon.EndCooling();   // ends the pause after the last shot, in which a slow gun cannot reload
        Reload(perfectReload: false);
    }

    /// <summary>Ends the reload of a weapon before it is done. Does nothing when this weapon is not being reloaded.</summary>
    public void BreakOffReload(AWeapon? weapon)
    {
        if (!reloadTimer.IsRunning || weapon != weaponInReload)
            return;
        reloadTimer.Stop();
        weapon?.BreakOffReload();
    }

    private static double Now => Runtime.Current.Clock.GameTime;

    private void TakeStand() => fixedFireAnchor = hero.GetCenterPosition();

    private void HoldFire()
    {
        if (hero.GetCurrentWeapon() != null)
            hero.UnequipWeapon();
        else if (hero.HasTarget())
            State = FireState.MovingFire;
    }

    private void FireMoving(float deltaTime)
    {
        fixedFireRetryTime = 0;
        if (hero.GetTarget() is not { } target)
        {
            State = FireState.NoneFire;
            return;
        }
        var (weapon, current) = (hero.GetMovingWeapon(), hero.GetCurrentWeapon());
        if (weapon != null && current != weapon && current?.IsFireCooling() != true)
        {
            hero.SelectWeapon(APlayer.MovingWeaponIndex);
            return;
        }
        var mayStand = hero.MoveInput == Vector3.Zero || hero.Fever.IsInFever();
        if (mayStand && hero.GetFixedWeapon() != null && hero.IsTargetInRange(APlayer.FixedWeaponIndex))
        {
            BreakOffReload(weapon);
            (State, retries) = (FireState.FixedFire, 0);
            TakeStand();
            return;
        }
        if (weapon != null && current == weapon && hero.IsTargetInRange(APlayer.MovingWeaponIndex))
            FireAt(weapon, target, deltaTime);
        if (NeedsReload(hero.GetCurrentWeapon()))
            Reload(perfectReload: false);
    }

    private void FireFixed(float deltaTime)
    {
        if (Now < fixedFireRetryTime)
            return;
        if (hero.GetFixedWeapon() is not { } weapon || hero.GetTarget() is not { } target
            || (!hero.Fever.IsInFever() && Vector3.Distance(hero.GetCenterPosition(), fixedFireAnchor) > StandsWithin))
        {
            State = FireState.MovingFire;
            return;
        }
        if (hero.GetCurrentWeapon() != weapon)
        {
            hero.SelectWeapon(APlayer.FixedWeaponIndex);
            return;
        }
        if (!hero.IsTargetInRange(APlayer.FixedWeaponIndex) || !(weapon.ablePierceWall || hero.Detector.Sees(target)))
        {
            LookElsewhere();
            return;
        }
        retries = 0;
        FireAt(weapon, target, deltaTime);
        if (NeedsReload(weapon))
            ReloadPerhapsPerfectly(weapon);
    }

    private void LookElsewhere()
    {
        fixedFireRetryTime = Now + RetrySec;
        retries++;
        if (hero.GetDetectorTarget() is var next && (next != null || retries >= MostRetries))
            hero.SetTarget(next);
        if (retries >= MostRetries && hero.IsTargetInRange(APlayer.MovingWeaponIndex))
            State = FireState.MovingFire;
    }

    private void FireAt(AWeapon weapon, ITargetable target, float deltaTime)
    {
        weapon.SetAim(target.GetAimPoint());
        if (weapon.TryFire(deltaTime))
            hero.Fever.AddShot(weapon);
    }

    private static bool NeedsReload(AWeapon? weapon) => weapon != null && !weapon.HasRounds() && weapon.CanReload();

    private void ReloadPerhapsPerfectly(AWeapon weapon)
    {
        var isPerfect = !weapon.IsReloadFree() && hero.Stats.RollStat(
            StatsSecondaryType.PerfectReloadChance, PerfectReloadChance + hero.Fever.GetPerfectReloadBonus());
        Reload(isPerfect);
        if (isPerfect && hero.GetTarget() is { } target && hero.Stats.RollStat(StatsSecondaryType.PerfectReloadGrenadeChance, 0)
            && hero.GetWeapon(APlayer.GrenadeWeaponIndex) is AWeaponThrow grenade)
            grenade.ThrowAt(target.GetAimPoint());
    }
}
