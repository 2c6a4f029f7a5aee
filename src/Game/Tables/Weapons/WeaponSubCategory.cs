namespace Game.Tables.Weapons;

/// <summary>The firing style of a weapon.</summary>
public enum WeaponSubCategory
{
    None = 0,
    Point = 1,
    Area = 2,
    Bow = 3,
    Etc = 4,
}
