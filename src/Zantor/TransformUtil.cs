using System.Numerics;

namespace Zantor;

public static class TransformUtil
{
    public static void ResetLocal(this Transform transform) => transform.SetLocalPlace(Vector3.Zero, 0, Vector3.One);
}
