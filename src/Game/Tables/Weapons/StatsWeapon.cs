/*
 * Carries a weapon's combat values as a mutable struct, so changing one copy leaves others alone;
 * GetStatsWeapon fills it from a table row at level 1.
 */
namespace Game.Tables.Weapons;

/// <summary>The stats that a weapon fights with, whoever carries it.</summary>
public record struct StatsWeapon
{
    public int Id;
    public int Level;
    public int Enforce;
    public float Damage;
    public float Range;
    public float RPM;
    public float HeadShotChance;
    public float CriticalChance;
    public float Accuracy;
    /// <summary>
    /// Rounds in a magazine, from the row's Reload.
    /// </summary>
    public int ReloadAmmo;
    public float EquipCooldown;
    public float ReloadCooldown;
    public int CumulateFever;
    public WeaponCategory Category;
    public WeaponSubCategory SubCategory;
    public string? DamagePath;

    /// <summary>
    /// Zero counts too, so a default value never reloads.
    /// </summary>
    public readonly bool IsReloadFree() => ReloadCooldown <= 0;
}
