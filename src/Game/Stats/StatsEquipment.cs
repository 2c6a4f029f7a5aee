namespace Game.Stats;

public sealed class StatsEquipment : FrameworkObject, IStatsSource
{
    public Equip MovingWeapon { get; init; }

    public Equip Helmet { get; init; }

    public Equip Armor { get; init; }

    public Equip Gloves { get; init; }

    public Equip Shoes { get; init; }

    /// <summary>An equipped item. The id is 0 for an empty slot, and only companions have stars.</summary>
    public readonly record struct Equip(int EquipId, int Enforce, int Star, ItemGrade Grade)
    {
        public bool IsValid() => EquipId > 0;
    }

    public float GetFlat(StatsSecondaryType type)
    {
        var sum = SumAbilities(type, AbilityBonusType.Flat);
        return type == StatsSecondaryType.Health
            ? sum + HealthOf(Helmet) + HealthOf(Armor) + HealthOf(Gloves) + HealthOf(Shoes)
            : sum;
    }

    public float GetRate(StatsSecondaryType type) => SumAbilities(type, AbilityBonusType.Rate) + type switch
    {
        StatsSecondaryType.Damage => MainStatOf(MovingWeapon),
        StatsSecondaryType.MoveSpeed => MainStatOf(Shoes),
        StatsSecondaryType.ReloadCooldown or StatsSecondaryType.EquipCooldown or StatsSecondaryType.DashCooldown => MainStatOf(Helmet),
        StatsSecondaryType.Health => MainStatOf(Armor),
        StatsSecondaryType.CriticalChance => MainStatOf(Gloves),
        _ => 0,
    };

    private ITableStore Tables => this.GetTableStore();

    private float SumAbilities(StatsSecondaryType type, AbilityBonusType bonusType) => MovingWeapon.IsValid()
        ? AbilityQueries.SumStarAbilityBonus(Tables, MovingWeapon.EquipId, MovingWeapon.Star, type, bonusType)
            + AbilityQueries.SumGradeAbilityBonus(Tables, MovingWeapon.EquipId, MovingWeapon.Grade, type, bonusType)
        : 0;

    private RowEquipmentNew RowOf(Equip piece) =>
        piece.IsValid() ? Tables.FindEquipmentNew(piece.EquipId) : default;

    private float MainStatOf(Equip piece) => RowOf(piece).MainStat;

    private float HealthOf(Equip piece) => RowOf(piece) is var row && row.IsValid() ? row.GetEnforceStat(piece.Enforce) : 0;
}
