using System.Numerics;

namespace Engine.Physics;

public sealed class BoxCollider : PolygonCollider
{
    private Vector2 size;

    public BoxCollider() => Size = Vector2.One;

    public Vector2 Size
    {
        get => size;
        set
        {
            size = value;
            var (x, y) = (value.X / 2, value.Y / 2);
            Points = [new(-x, -y), new(x, -y), new(x, y), new(-x, y)];
        }
    }
}
