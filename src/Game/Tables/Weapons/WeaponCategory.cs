namespace Game.Tables.Weapons;

/// <summary>Who or what fires a weapon.</summary>
public enum WeaponCategory
{
    Moving = 0,
    Fixed = 1,
    Throw = 2,
    Fever = 3,
    Monster = 4,
    Helicopter = 5,
    CriticalStrike = 6,
}
