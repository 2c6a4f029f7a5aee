using System.Numerics;

namespace Game.Fights.Characters;

/// <summary>Something that characters can aim at.</summary>
public interface ITargetable
{
    bool IsTargetable();

    Vector3 GetAimPoint();

    Vector3 GetPosition();

    /// <summary>The position of the feet.</summary>
    Vector3 GetGroundPosition();

    /// <summary>The size of the body: a weapon reaches the target even if its range is this much too short.</summary>
    float GetRadius();
}
