namespace Zantor;

public static class TransformUtil
{
    /// <summary>Puts it right onto its parent.</summary>
    public static void ResetLocal(Transform transform) => transform.ResetLocal();
}
