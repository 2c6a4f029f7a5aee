using System.Numerics;

namespace Engine.Physics;

/// <summary>A convex collider with three to eight corners, in counter-clockwise order around its entity.</summary>
public class PolygonCollider : Collider
{
    private Vector2[] points = [new(0, 0.5f), new(-0.5f, -0.5f), new(0.5f, -0.5f)];

    public IReadOnlyList<Vector2> Points
    {
        get => points;
        set
        {
            points = value.Count is >= 3 and <= 8
                ? [.. value]
                : throw new ArgumentException($"A collider needs 3 to 8 corners, not {value.Count}");
            ChangeShape(hasOtherCorners: true);
        }
    }

    private protected override Shape MakeShape() => new(points.Length);

    private protected override void PlaceShape(ref Shape shape, in Matrix3x2 matrix) =>
        shape.SetPolygon(points, Offset, matrix);
}
