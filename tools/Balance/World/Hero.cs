using static Game.Tables.Heroes.HeroJob;
using static Game.Tables.Items.ItemGrade;
using static Game.Tables.Stats.StatsPrimaryType;
using static Game.Tables.Stats.StatsSecondaryType;

namespace Balance.World;

/// <summary>A talent that a star gives: a fraction, or an amount for stats that are counted.</summary>
internal readonly record struct Talent(StatsSecondaryType Stat, float Value)
{
    public AbilityBonusType BonusType => Stat is FeverDuration or DashCount or AbsoluteDamageReduction or CriticalStrike1 or CriticalStrike2 or CriticalStrike3
        ? AbilityBonusType.Flat
        : AbilityBonusType.Rate;

    public static implicit operator Talent((StatsSecondaryType Stat, double Value) talent) => new(talent.Stat, (float)talent.Value);
}

internal sealed record Hero(int Id, string Sprite, HeroJob Job, ItemGrade Grade, StatsPrimaryType Prime, string From, int Gems, params Talent[] Talents)
{
    public static readonly Hero[] All =
    [
        new(1, "pilot", Assault, B, STR, "Start", 0,
            (Damage, 0.05), (ReloadCooldown, 0.1), (RPM, 0.08), (CriticalChance, 0.2), (Damage, 0.12)),
        new(2, "courier", Scout, B, DEX, "Attendance", 0,
            (MoveSpeed, 0.03), (DashCooldown, 0.15), (MovingWeaponRange, 0.2), (EvadeChance, 0.03), (DamageMovingWeapon, 0.25)),
        new(3, "chef", Assault, A, STR, "Fund", 0,
            (DamageArea, 0.08), (DamageThrowWeapon, 0.2), (DamageArea, 0.12), (PerfectReloadGrenadeChance, 0.1), (DamageArea, 0.2)),
        new(4, "granny", Sharpshooter, A, LUC, "BeginnerBook", 0,
            (HeadShotChance, 0.2), (PerfectReloadCriticalChance, 0.15), (StatsSecondaryType.Range, 0.1), (PerfectReloadCriticalDamage, 0.5), (HeadShotChance, 0.5)),
        new(5, "witch", Operator, S, INT, "SummonElite", 600,
            (GhostChance, 0.1), (GhostGrenadeChance, 0.5), (FeverDuration, 1), (GhostFixedWeaponChance, 0.5), (DamageEtc, 0.25)),
        new(6, "robot", Operator, B, INT, "Attendance", 0,
            (FeverCumulate, 0.15), (FeverCriticalChance, 0.1), (ReloadAmmo, 0.25), (FeverCriticalDamage, 0.4), (FeverCumulate, 0.3)),
        new(7, "diver", Defender, A, VIT, "Fund", 0,
            (Health, 0.08), (ShieldChance, 0.02), (Health, 0.12), (ShieldMoveSpeed, 0.2), (Health, 0.18)),
        new(8, "hare", Scout, S, DEX, "SummonElite", 600,
            (DashCooldown, 0.15), (EvadeChance, 0.03), (DashCount, 1), (EquipCooldown, 0.5), (DamageMovingWeapon, 0.3)),
        new(9, "walrus", Defender, SS, VIT, "SummonElite", 900,
            (AbsoluteDamageReduction, 5), (ShieldChance, 0.03), (AbsoluteDamageReduction, 10), (ShieldCriticalChance, 0.2), (Health, 0.25)),
        new(10, "scarecrow", Sharpshooter, SS, LUC, "SummonElite", 900,
            (CriticalStrike1, 1), (FeverIncreaseDurationForCritical, 0.01), (CriticalStrike2, 1), (CriticalChance, 0.5), (CriticalStrike3, 1)),
    ];
}
