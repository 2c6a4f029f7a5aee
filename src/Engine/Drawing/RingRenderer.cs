using System.Numerics;

namespace Engine.Drawing;

/// <summary>A ring round its entity, seen from above or, flattened, as it lies on the floor.</summary>
public sealed class RingRenderer : Renderer
{
    private const int Segments = 48;

    private readonly LineStrip strip = new();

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
        if (MathF.Abs(matrix.GetDeterminant()) < 1e-8f || color.A <= 0)
            return;
        if (Dashes == 0)
        {
            DrawArc(0, Segments);
            return;
        }
        for (var i = 0; i < Dashes; i++)
            DrawArc(i * Segments / Dashes, ((2 * i) + 1) * Segments / (2 * Dashes));

        void DrawArc(int from, int to)
        {
            strip.Clear();
            for (var i = from; i <= to; i++)
                strip.Add(Vector2.Transform(Edge(i), matrix), Width, color);
            strip.Draw(batch, Blend.Normal, hasRoundEnds: false);
        }
    }

    private Vector2 Edge(int segment)
    {
        var (sin, cos) = MathF.SinCos(segment * MathF.Tau / Segments);
        return new Vector2(cos, sin * Flatness) * Radius;
    }
}
