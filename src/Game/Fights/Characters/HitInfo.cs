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

/// <summary>One hit as it reaches its target, after all chances and bonuses have been worked out.</summary>
public record struct HitInfo
{
    public ACharacter? Attacker;
    public AWeapon? Weapon;
    public Vector3 HitPoint;
    public Vector3 Direction;    // the direction from the attacker to whom he hits, with length 1
    public float Force;          // the push that a target feels if it survives
    public float Damage;
    public HitType HitType;
    public float KnockBack;      // how hard the hero is thrown back; monsters never are
    public float KnockBackSec;
    public int WeaponId;         // stays valid when the weapon itself is gone; 0 for traps
}
