using System.Numerics;
using Game.Fights.Weapons;

namespace Game.Fights.Characters;

public enum HitType
{
    Normal = 0,
    HeadShot = 1,
    Critical = 2,
    Miss = 3,
    Evade = 4,
}

/// <summary>What kind of thing is hit.</summary>
public enum HitterType
{
    Player = 0,
    Monster = 1,
    Elite = 2,
    Boss = 3,
    Trap = 4,
    Helicopter = 5,
    Object = 6,
    TreasurePig = 7,
    Wall = 8,
}

/// <summary>One hit as it reaches its target. All chances and bonuses are settled by then.</summary>
public record struct HitInfo
{
    public ACharacter? Attacker;
    public AWeapon? Weapon;
    public Vector3 HitPoint;
    public Vector3 Direction;    // from the attacker to the hit, with length 1
    public float Force;          // the push that everybody feels who survives
    public float Damage;
    public HitType HitType;
    public float KnockBack;      // only the hero is thrown back, for so many seconds
    public float KnockBackSec;
    public int WeaponId;         // also when the weapon itself is gone; 0 for traps
}
