using System.Numerics;

namespace Game.UI.Items;

/// <summary>Shows the things in a list larger if there are only a few of them.</summary>
internal static class CloseLook
{
    private const int Few = 3;
    private const float FewScale = 1.6f;

    public static void LookClosely(this Transform list, int count) => list.LocalScale = count <= Few ? new Vector3(FewScale) : Vector3.One;
}
