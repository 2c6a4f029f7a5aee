using System.Numerics;

namespace Game.Fights.Characters;

/// <summary>Somebody that others aim at.</summary>
public interface ITargetable
{
    bool IsTargetable();

    Vector3 GetAimPoint();

    Vector3 GetPosition();

    /// <summary>Where its feet are.</summary>
    Vector3 GetGroundPosition();

    /// <summary>By so much a weapon may be too short.</summary>
    float GetRadius();
}
