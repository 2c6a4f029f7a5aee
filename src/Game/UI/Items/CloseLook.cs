using System.Numerics;

namespace Game.UI.Items;

/// <summary>Shows a few things larger than many.</summary>
internal static class CloseLook
{
    private const int Few = 3;
    private const float FewScale = 1.6f;

    /// <summary>Enlarges a list that holds only a few things.</summary>
    public static void LookClosely(this Transform list, int count) => list.LocalScale = count <= Few ? new Vector3(FewScale) : Vector3.One;
}
