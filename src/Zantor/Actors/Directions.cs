using System.Numerics;

namespace Zantor.Actors;

/// <summary>Calculates with directions. The game takes place on a plane, so z is 0 in all its positions and directions.</summary>
public static class Directions
{
    private const float TooShort = 0.00001f;

    public static Vector2 Flat(this Vector3 vector) => new(vector.X, vector.Y);

    public static Vector3 OnFloor(this Vector3 vector) => new(vector.X, vector.Y, 0);

    /// <summary>The same direction with length 1; zero when the vector is too short to have a direction.</summary>
    public static Vector3 ToUnit(this Vector3 vector)
    {
        var length = vector.Length();
        return length > TooShort ? vector / length : Vector3.Zero;
    }

    /// <summary>The angle from the x axis in degrees.</summary>
    public static float ToAngle(this Vector3 direction) => MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);

    public static Vector3 Turned(this Vector3 direction, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new Vector3((direction.X * cos) - (direction.Y * sin), (direction.X * sin) + (direction.Y * cos), direction.Z);
    }

    /// <summary>A random point at most 1 away from the origin.</summary>
    public static Vector3 Scatter() => new(Framework.GetInstance().GetRandom().InsideUnitCircle(), 0);
}
