using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using AetherShape = nkast.Aether.Physics2D.Collision.Shapes.Shape;

namespace Engine.Physics;

/// <summary>A convex collider with three to eight corners, counter-clockwise around its entity.</summary>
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
            ChangeShape();
        }
    }

    private protected override Shape MakeShape() => new(points.Length);

    private protected override void PlaceShape(Shape shape, in Matrix3x2 matrix) =>
        shape.SetPolygon(points, Offset, matrix);

    private protected override AetherShape MakeSolidShape(Shape shape, in Matrix3x2 toBody)
    {
        var vertices = new nkast.Aether.Physics2D.Common.Vertices(shape.Corners.Length);
        foreach (var corner in shape.Corners)
            vertices.Add(SolidBody.Convert(Vector2.Transform(corner, toBody)));
        return new PolygonShape(vertices, 1);
    }
}
