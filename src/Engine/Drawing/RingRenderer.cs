using System.Numerics;

namespace Engine.Drawing;

/// <summary>A ring round its entity, seen from above or, flattened, as it lies on the floor.</summary>
public sealed class RingRenderer : Renderer
{
    private const int Segments = 48;

    /// <summary>In the units of the entity, so that scaling makes it larger.</summary>
    public float Radius { get; set; } = 1;

    /// <summary>In world units, whatever the scale.</summary>
    public float Width { get; set; } = 0.04f;

    /// <summary>How high it is, compared with its width.</summary>
    public float Flatness { get; set; } = 1;

    /// <summary>It falls into so many equal arcs with gaps between them; 0 for a whole ring.</summary>
    public int Dashes { get; set; }

    protected internal override Rect FindBounds() =>
        Rect.Around(Vector2.Zero, new Vector2(2 * Radius, 2 * Radius * Flatness)).Transformed(Transform.Matrix);

    protected internal override void Draw(Batch batch)
    {
        var (matrix, color) = (Transform.Matrix, ShownColor);
        var scale = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        if (scale < 1e-4f || color.A <= 0)
            return;
        var inner = 1 - (Width / (Radius * scale));
        for (var i = 0; i < Segments; i++)
        {
            if (Dashes > 0 && i * 2 * Dashes / Segments % 2 == 1)
                continue;
            var (from, to) = (Edge(i), Edge(i + 1));
            batch.FillQuad(
                Vector2.Transform(from, matrix), Vector2.Transform(to, matrix),
                Vector2.Transform(to * inner, matrix), Vector2.Transform(from * inner, matrix), color, color, color, color);
        }
    }

    private Vector2 Edge(int segment)
    {
        var (sin, cos) = MathF.SinCos(segment * MathF.Tau / Segments);
        return new Vector2(cos, sin * Flatness) * Radius;
    }
}
