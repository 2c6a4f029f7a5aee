namespace Game.Tables.Weapons;

/// <summary>A weapon, whoever fires it. For the hero's weapons the id is also that of the item.</summary>
public readonly record struct RowWeaponNew(
    int Id,
    int Order, // higher comes first, unlike heroes and relics
    ItemGrade Grade,
    WeaponCategory Category,
    WeaponSubCategory SubCategory,
    string Path, string DamagePath, // template keys of the weapon and of its shot
    float Damage,
    float Range,
    int RPM, // rounds per minute
    int DPS, // shown only
    float HeadShotChance, float CriticalChance, float Accuracy,
    int Reload, // rounds in a magazine
    float EquipCooldown, float ReloadCooldown, // seconds; without the second it never reloads
    int CumulateFever,
    float DamageUp, int MaxLevel, // a fraction for each level above 1
    float EnforceDamageUp, int MaxEnforce,
    float TotalDamageUp, float TotalDamageUpPerStar) : ITableRow // for all weapons, while owned
{
    public bool IsValid() => Id > 0;
}
