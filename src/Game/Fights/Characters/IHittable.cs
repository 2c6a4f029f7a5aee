using System.Numerics;

namespace Game.Fights.Characters;

/// <summary>Something that shots and blows can hit.</summary>
public interface IHittable
{
    void Hit(HitInfo hitInfo);

    float GetHp();

    /// <summary>From 0 to 1.</summary>
    float GetEvadeChance();

    /// <summary>Taken off the raw damage of every hit.</summary>
    int GetDamageReduction();

    HitterType GetHitterType();

    /// <summary>Whoever answers false is passed by.</summary>
    bool IsHittable();

    Vector3 GetPosition();
}
