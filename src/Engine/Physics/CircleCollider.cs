using System.Numerics;

namespace Engine.Physics;

/// <summary>A round collider. When the entity is scaled unevenly it stays round and uses the larger scale.</summary>
public sealed class CircleCollider : Collider
{
    private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            ChangeShape();
        }
    }

    private protected override Shape MakeShape() => new(0);

    private protected override void PlaceShape(ref Shape shape, in Matrix3x2 matrix)
    {
        var scale = MathF.Max(new Vector2(matrix.M11, matrix.M12).LengthSquared(), new Vector2(matrix.M21, matrix.M22).LengthSquared());
        shape.SetCircle(Vector2.Transform(Offset, matrix), radius * MathF.Sqrt(scale));
    }
}
