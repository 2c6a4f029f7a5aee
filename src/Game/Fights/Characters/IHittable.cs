using System.Numerics;

namespace Game.Fights.Characters;

public interface IHittable
{
    void Hit(HitInfo hitInfo);

    float GetHp();

    /// <summary>The chance to evade a hit, from 0 to 1.</summary>
    float GetEvadeChance();

    /// <summary>Subtracted from the raw damage of every hit.</summary>
    int GetDamageReduction();

    HitterType GetHitterType();

    /// <summary>Shots fly past when this is false.</summary>
    bool IsHittable();

    Vector3 GetPosition();
}
