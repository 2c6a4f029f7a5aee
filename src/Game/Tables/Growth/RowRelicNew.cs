namespace Game.Tables.Growth;

/// <summary>What a relic improves.</summary>
public enum RelicActionType
{
    Damage = 0,
    DamagePoint = 1,
    DamageArea = 2,
    DamageBow = 3,
    DamageEtc = 4,
    DamageMovingWeapon = 5,
    DamageThrowWeapon = 6,
    DamageNormalMonster = 7,
    DamageEliteMonster = 8,
    DamageBossMonster = 9,
    DamageSpendGold = 10,
    DamageHasGold = 11,
    DamageFullHp = 12,
    DamageWeakHp = 13,
    ReduceAbsoluteDamage = 14,
    DashSpeed = 15,
    DashCooldown = 16,
    MoveSpeed = 17,
    MaxHealth = 18,
    RecoveryHp = 19,
    Revival = 20,
    HardReward = 21,
    ShopDiscount = 22,
    EnterGold = 23,
    EnterShield = 24,
    Nuclear = 25,
    TreasurePig = 26,
    RouletteUpgrade = 27,
    RouletteRetry = 28,
    LockPick = 29,
    StageClearGold = 30,
    StageClearHealth = 31,
    IncreaseTime = 32,
    IncreaseGold = 33,
    BonusChest = 34,
    HitGold = 35,
    FeverDamage = 36,
    FeverAttackSpeed = 37,
    FeverCumulate = 38,
    FeverDuration = 39,
    FeverPerfectReloadChance = 40,
    PerfectReloadChance = 41,
    PerfectReloadGrenadeChance = 42,
    GhostChance = 43,
    GhostDuration = 44,
    CriticalChance = 45,
    CriticalDamage = 46,
}

/// <summary>A relic: what it improves and by how much at each level.</summary>
public readonly record struct RowRelicNew(
    int Id, // id of the item
    int Order, // the place in lists: lower numbers come first
    RelicActionType ActionType,
    AbilityBonusType BonusType,
    float StartValue, int MaxLevel, float LevelValueUp,
    string Desc, // key of a text
    bool DescPercent) : ITableRow // not read: what the relic improves decides how its value is written
{
    public bool IsValid() => Id > 0;

    public float GetLevelValue(int level) => StartValue + (LevelValueUp * (level < 1 ? 0 : Math.Min(level, MaxLevel) - 1));
}

public static class RelicNewQueries
{
    private static readonly RowKey<RowRelicNew, int> byId = new(row => row.Id);

    public static RowRelicNew FindRelicNew(this ITableStore store, int relicId) => store.FindRow(byId, relicId);

    /// <summary>Finds the stat that relics of this kind improve; false if they do something else.</summary>
    public static bool TryGetSecondaryType(RelicActionType actionType, out StatsSecondaryType secondaryType)
    {
        secondaryType = actionType switch
        {
            RelicActionType.Damage => StatsSecondaryType.Damage,
            RelicActionType.DamagePoint => StatsSecondaryType.DamagePoint,
            RelicActionType.DamageArea => StatsSecondaryType.DamageArea,
            RelicActionType.DamageBow => StatsSecondaryType.DamageBow,
            RelicActionType.DamageEtc => StatsSecondaryType.DamageEtc,
            RelicActionType.DamageMovingWeapon => StatsSecondaryType.DamageMovingWeapon,
            RelicActionType.DamageThrowWeapon => StatsSecondaryType.DamageThrowWeapon,
            RelicActionType.ReduceAbsoluteDamage => StatsSecondaryType.AbsoluteDamageReduction,
            RelicActionType.DashSpeed => StatsSecondaryType.DashSpeed,
            RelicActionType.DashCooldown => StatsSecondaryType.DashCooldown,
            RelicActionType.MoveSpeed => StatsSecondaryType.MoveSpeed,
            RelicActionType.MaxHealth => StatsSecondaryType.Health,
            RelicActionType.FeverCumulate => StatsSecondaryType.FeverCumulate,
            RelicActionType.FeverDuration => StatsSecondaryType.FeverDuration,
            RelicActionType.PerfectReloadChance => StatsSecondaryType.PerfectReloadChance,
            RelicActionType.PerfectReloadGrenadeChance => StatsSecondaryType.PerfectReloadGrenadeChance,
            RelicActionType.GhostChance => StatsSecondaryType.GhostChance,
            RelicActionType.GhostDuration => StatsSecondaryType.GhostDuration,
            RelicActionType.CriticalChance => StatsSecondaryType.CriticalChance,
            RelicActionType.CriticalDamage => StatsSecondaryType.CriticalDamage,
            _ => StatsSecondaryType.None,
        };
        return secondaryType != StatsSecondaryType.None;
    }
}
