using System.Numerics;

namespace Game.Fights.Characters;

public interface ITargetable
{
    bool IsTargetable();

    Vector3 GetAimPoint();

    Vector3 GetPosition();

    /// <summary>The position of the feet.</summary>
    Vector3 GetGroundPosition();

    /// <summary>The radius of the body. A weapon reaches the target even if its range is too short by this much.</summary>
    float GetRadius();
}
