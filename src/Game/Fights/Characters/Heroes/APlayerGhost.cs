/*
 * Fights in the hero's place for a few seconds after a dash, then goes back to its pool. HeroDash
 * takes a ghost and calls SetUp, which copies place, detector radius and weapon from the player
 * and sets endTime. Until then Tick runs Fight; afterwards it runs Leave, which either restores
 * the ghost at once or throws a grenade, hides the ghost and moves endTime on, so that a second
 * Leave restores it. isGone tells these two calls apart, and OnRestore clears it for the next use.
 */
using System.Numerics;
using Game.Fights.Effects;
using Game.Fights.Weapons;

namespace Game.Fights.Characters.Heroes;

/// <summary>A copy of the hero that stays where a dash has begun, and fires a basic copy of the hero's weapon for a moment.</summary>
public sealed class APlayerGhost : ACharacter
{
    private const int WeaponIndex = 0;
    private const int GrenadeIndex = 1;
    private const float LastSec = 1;
    private const float GrenadeSec = 1.5f;   // how long the ghost stays, invisible, for its grenade to land: grenades disappear with their thrower
    private const string GoneEffect = "Effect/Fx_Ghost_Disappeared";

    public required ADetector detector;

    private readonly Cooldown reload = new();
    private double endTime;
    private bool isGone;
    private APlayer? owner;

    public bool IsReloading => reload.IsRunning;

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (Runtime.Current.Clock.GameTime >= endTime)
            Leave();
        else if (!isGone && GetWeapon(WeaponIndex) is { } weapon)
            Fight(weapon, deltaTime);
    }

    public override void OnRestore()
    {
        reload.Stop();
        owner = null;
        // SetUp does not touch isGone or the visibility, so a ghost that left hidden has to be
        // made visible here before it is used again.
        Show(true);
        base.OnRestore();
    }

    public void SetUp(APlayer player, float durationSec, bool ableGrenade, bool ableFixedWeapon)
    {
        owner = player;
        Transform.Position = player.Transform.Position;
        detector.SetRadius(player.Detector.GetRadius());
        if (player.Model?.GetAnimator() is { } animator)
            Model?.CopyController(animator);
        // Arming is not awaited: until the weapon is there, GetWeapon gives Tick nothing to fight
        // with, while the ghost's time already runs.
        CopyWeapon(ableFixedWeapon ? player.GetFixedWeapon() : player.GetMovingWeapon()).Forget();
        if (ableGrenade)
            Arm(GrenadeIndex, APlayer.GrenadeWeaponId).Forget();
        // With a duration of 3 the ghost fights until second 4; a grenade keeps it, hidden, until
        // about 5.5.
        endTime = Runtime.Current.Clock.GameTime + durationSec + LastSec;
        GetBone(BoneType.Center)?.SetDirection(Vector3.UnitX);
        AEffect.Show(this, GoneEffect, GetCenterPosition());
    }

    public override HitterType GetHitterType() => HitterType.Player;

    /// <summary>
    /// Without an owner, before SetUp or after OnRestore, the side is 1.
    /// </summary>
    public override int GetSide() => owner?.GetSide() ?? 1;

    private async Task CopyWeapon(AWeapon? source)
    {
        if (source != null && await Arm(WeaponIndex, source.GetId(), source.GetLevel()) is { } copy)
            copy.Equip();
    }

    private void Leave()
    {
        if (isGone)
        {
            this.Restore();
            return;
        }
        AEffect.Show(this, GoneEffect, GetCenterPosition());
        // Also taken when the grenade was granted but is not armed yet.
        if (GetWeapon(GrenadeIndex) is not AWeaponThrow grenade)
        {
            this.Restore();
            return;
        }
        // Without a target the grenade is aimed at the ghost's own centre.
        grenade.ThrowAt(detector.GetTarget()?.GetAimPoint() ?? GetCenterPosition());
        endTime = Runtime.Current.Clock.GameTime + GrenadeSec;
        Show(false);
    }

    private void Show(bool visible)
    {
        isGone = !visible;
        Model?.Entity.SetActive(visible);
        shadow?.SetActive(visible);
        if (!visible)
            GetWeapon(WeaponIndex)?.Unequip();
    }

    private void Fight(AWeapon weapon, float deltaTime)
    {
        if (SetTarget(detector.GetTarget()) is { } target)
        {
            SetDirection((target.GetAimPoint() - GetCenterPosition()).ToUnit());
            // A target out of range is still faced, but not fired at.
            if (!weapon.IsInRange(target))
                return;
            weapon.SetAim(target.GetAimPoint());
            weapon.TryFire(deltaTime);
        }
        else
        {
            SetDirection(Vector3.UnitX);
        }
        if (!weapon.HasRounds() && weapon.CanReload())
            weapon.Reload(reload);
    }
}
