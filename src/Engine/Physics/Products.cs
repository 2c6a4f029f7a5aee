using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// The same as <see cref="Vector2.Dot"/> and <see cref="Vector2.LengthSquared"/>. For those the processor has a command of its own that takes
/// longer than these simple ones: a twentieth of a large battle.
/// </summary>
internal static class Products
{
    public static float Dot(this Vector2 one, Vector2 other)
    {
        var both = one * other;
        return both.X + both.Y;
    }

    public static float Squared(this Vector2 one) => one.Dot(one);
}
