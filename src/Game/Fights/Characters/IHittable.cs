using System.Numerics;

namespace Game.Fights.Characters;

public interface IHittable
{
    void Hit(HitInfo hitInfo);

    float GetHp();

    /// <summary>The chance that a hit is evaded, from 0 to 1.</summary>
    float GetEvadeChance();

    /// <summary>How much armour takes off the damage of every hit, before the factors for damage are applied.</summary>
    int GetDamageReduction();

    HitterType GetHitterType();

    /// <summary>Whether shots can hit this at the moment; otherwise they fly past.</summary>
    bool IsHittable();

    Vector3 GetPosition();
}
