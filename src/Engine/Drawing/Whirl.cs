using System.Numerics;
using Engine.Animation;

namespace Engine.Drawing;

/// <summary>
/// A hole that bends the picture around it and seems to suck it in: the floor and the figures. Marks, shots and effects keep their place,
/// because the player must be able to trust them.
/// </summary>
public sealed class Whirl : Component
{
    private const float Turn = 1.2f;   // tangent of half the angle by which the middle is turned
    private const float Pull = 0.8f;
    private const int Most = 5;   // the most whirls at a time; more would only blur the picture and take time

    private float age;
    private Vector2 center;
    private float reach;
    private float depth;

    /// <summary>How far the whirl reaches, in the units of its entity.</summary>
    public float Radius { get; set; } = 1.3f;

    /// <summary>How long the whirl lasts; 0 for ever.</summary>
    public float Seconds { get; set; }

    /// <summary>The strength from 0 to 1 over the life of the whirl.</summary>
    public Curve DepthOverLife { get; set; } = Curves.Still(1);

    internal bool IsOpen => depth > 0;

    internal Rect Reaches => Rect.Around(center, new Vector2(2 * reach));

    protected internal override void OnEnabled()
    {
        (age, depth) = (0, 0);
        if (Runtime.Current.Painter.Whirls.Count < Most)
            Runtime.Current.Painter.Whirls.Add(this);
    }

    protected internal override void OnDisabled() => Runtime.Current.Painter.Whirls.Remove(this);

    protected internal override void OnAfterFrame(float frameTime)
    {
        age += frameTime;
        center = new Vector2(Transform.Position.X, Transform.Position.Y);
        reach = Radius * Transform.Scale.Y;
        depth = Seconds > 0 && age >= Seconds ? 0 : DepthOverLife(Seconds > 0 ? age / Seconds : 0);
    }

    internal bool Touches(Vector2 low, Vector2 high) => Vector2.DistanceSquared(Vector2.Clamp(center, low, high), center) < reach * reach;

    internal Vector2 Bend(Vector2 place)
    {
        var way = place - center;
        var distance = way.LengthSquared();
        if (distance >= reach * reach)
            return place;
        var left = 1 - (MathF.Sqrt(distance) / reach);
        var turn = Turn * depth * left * left;
        var size = (1 - (Pull * depth * left)) / (1 + (turn * turn));
        var (sin, cos) = (2 * turn * size, (1 - (turn * turn)) * size);
        return center + new Vector2((way.X * cos) - (way.Y * sin), (way.X * sin) + (way.Y * cos));
    }
}
