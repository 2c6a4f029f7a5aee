namespace Game.Tables.Weapons;

/// <summary>A weapon of the hero, a monster or the helicopter. For the hero's weapons the item has the same id.</summary>
public readonly record struct RowWeaponNew(
    int Id,
    int Order, // the place in lists: higher numbers come first, unlike with heroes and relics
    ItemGrade Grade,
    WeaponCategory Category,
    WeaponSubCategory SubCategory,
    string Path, string DamagePath, // template keys of the weapon and of its shot
    float Damage,
    float Range,
    int RPM, // rounds per minute
    int DPS, // damage per second; only shown, not used in fights
    float HeadShotChance, float CriticalChance, float Accuracy,
    int Reload, // rounds in a magazine
    float EquipCooldown, float ReloadCooldown, // in seconds; a weapon whose ReloadCooldown is 0 never reloads
    int CumulateFever,
    float DamageUp, int MaxLevel, // damage added for each level above 1, as a fraction of the weapon's damage
    float EnforceDamageUp, int MaxEnforce,
    float TotalDamageUp, float TotalDamageUpPerStar) : ITableRow // for all weapons, as long as the player owns this one
{
    public bool IsValid() => Id > 0;

    /// <summary>The fraction that levels and enforcements add to the damage.</summary>
    public float GetDamageUp(int level, int enforce)
    {
        var levelSteps = level < 1 ? 0 : Math.Min(level, MaxLevel) - 1;
        var enforceSteps = enforce < 0 ? 0 : Math.Min(enforce, MaxEnforce);
        return (DamageUp * levelSteps) + (EnforceDamageUp * enforceSteps);
    }

    public float GetDps(int level, int enforce) => (GetDamageUp(level, enforce) + 1) * DPS;

    public float GetTotalDamageUp(int star) => TotalDamageUp + (TotalDamageUpPerStar * star);
}

public static class WeaponNewQueries
{
    private static readonly RowKey<RowWeaponNew, int> byId = new(row => row.Id);
    private static readonly RowKey<RowWeaponNew, WeaponCategory> byCategory = new(row => row.Category);

    public static RowWeaponNew FindWeaponNew(this ITableStore store, int weaponId) => store.FindRow(byId, weaponId);

    public static IEnumerable<RowWeaponNew> GetWeaponsByCategory(ITableStore store, WeaponCategory category) =>
        store.FindRows(byCategory, category);

    public static IEnumerable<RowWeaponNew> GetWeaponsByCategorySubCategoryGrade(
        ITableStore store, WeaponCategory category, WeaponSubCategory subCategory, ItemGrade grade) =>
        store.FindRows(byCategory, category).Where(row => row.SubCategory == subCategory && row.Grade == grade);

    public static IEnumerable<RowWeaponNew> GetWeaponsByCategoryGrade(ITableStore store, WeaponCategory category, ItemGrade grade) =>
        store.FindRows(byCategory, category).Where(row => row.Grade == grade);

    public static IEnumerable<RowWeaponNew> GetWeaponsBySubCategoryGrade(
        ITableStore store, WeaponSubCategory subCategory, ItemGrade grade) =>
        store.FindRows<RowWeaponNew>(row => row.SubCategory == subCategory && row.Grade == grade);

    /// <summary>The stats of a weapon without levels: those of monsters, bosses and the helicopter.</summary>
    public static StatsWeapon GetStatsWeapon(ITableStore store, int weaponId)
    {
        var row = FindWeaponNew(store, weaponId);
        return new StatsWeapon
        {
            Id = row.Id,
            Level = 1,
            Damage = row.Damage,
            Range = row.Range,
            RPM = row.RPM,
            HeadShotChance = row.HeadShotChance,
            CriticalChance = row.CriticalChance,
            Accuracy = row.Accuracy,
            ReloadAmmo = row.Reload,
            EquipCooldown = row.EquipCooldown,
            ReloadCooldown = row.ReloadCooldown,
            Category = row.Category,
            SubCategory = row.SubCategory,
            DamagePath = row.DamagePath,
        };
    }
}
