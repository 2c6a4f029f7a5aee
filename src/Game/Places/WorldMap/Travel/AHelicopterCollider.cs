/*
 * Keeps a point inside a rectangle centred on this object, with sizeX and sizeY as full width and
 * height.
 */
using System.Numerics;

namespace Game.Places.WorldMap.Travel;

/// <summary>The rectangle that the hero's helicopter cannot leave.</summary>
public sealed class AHelicopterCollider : SceneObject
{
    public float sizeX;
    public float sizeY;

    public float SizeX => sizeX;

    public float SizeY => sizeY;

    public float HalfWidth => sizeX / 2;

    public float HalfHeight => sizeY / 2;

    /// <summary>
    /// With the centre at X 2 and a sizeX of 6, X stays from -1 to 5. Sizes must not be negative,
    /// or Math.Clamp throws.
    /// </summary>
    public Vector3 Clamp(Vector3 point)
    {
        var center = Transform.Position;
        return new Vector3(
            Math.Clamp(point.X, center.X - HalfWidth, center.X + HalfWidth),
            Math.Clamp(point.Y, center.Y - HalfHeight, center.Y + HalfHeight), point.Z);
    }
}
