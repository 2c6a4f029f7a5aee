using Game.Fights.Weapons;

namespace Game.Fights.Characters.Heroes;

/// <summary>Answers a critical hit of the hero with a burst from a second weapon. Only some heroes have this gift.</summary>
public sealed class ACriticalStrike : SceneObject
{
    private const float PauseSec = 1;

    private static readonly (StatsSecondaryType Type, int WeaponId)[] strikes =
    [
        (StatsSecondaryType.CriticalStrike3, 500003),
        (StatsSecondaryType.CriticalStrike2, 500002),
        (StatsSecondaryType.CriticalStrike1, 500001),
    ];

    private State state;
    private double readyTime;
    private APlayer? owner;

    public enum State
    {
        /// <summary>This hero has no critical strikes.</summary>
        Lock = 0,
        Ready = 1,
        Strike = 2,
    }

    public void SetUp(APlayer player)
    {
        (owner, readyTime) = (player, 0);
        state = GetWeaponId() > 0 ? State.Ready : State.Lock;
    }

    /// <summary>Called when the hero goes back to its pool: ends the critical strikes for this hero.</summary>
    public void Stop() => (state, owner) = (State.Lock, null);

    protected override void Tick(float deltaTime)
    {
        if (state != State.Strike || Weapon is not { } weapon)
            return;
        if (owner?.GetTarget() is { } target)
            weapon.SetAim(target.GetAimPoint());
        weapon.TryFire(deltaTime);
        if (weapon.HasRounds())
            return;
        (state, readyTime) = (State.Ready, Now + PauseSec);
    }

    /// <summary>The strongest weapon for critical strikes that the hero has learned, 0 for none.</summary>
    public int GetWeaponId()
    {
        foreach (var (type, weaponId) in strikes)
        {
            if (owner?.Stats.GetStat(type, 0) > 0)
                return weaponId;
        }
        return 0;
    }

    public void Trigger()
    {
        if (state != State.Ready || Now < readyTime || Weapon is not { } weapon)
            return;
        weapon.Equip();
        weapon.GetMagazine().Reload(perfect: false);
        state = State.Strike;
    }

    private static double Now => Runtime.Current.Clock.GameTime;

    private AWeapon? Weapon => owner?.GetWeapon(APlayer.CriticalStrikeWeaponIndex);
}
