using System.Numerics;

namespace Zantor;

public static class TransformUtil
{
    /// <summary>Sets the local position to zero, the rotation to none and the scale to 1.</summary>
    public static void ResetLocal(this Transform transform) => transform.SetLocalPlace(Vector3.Zero, 0, Vector3.One);
}
