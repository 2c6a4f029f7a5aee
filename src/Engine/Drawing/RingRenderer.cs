using System.Numerics;

namespace Engine.Drawing;

/// <summary>A ring round its entity, seen from above or, flattened, as it lies on the floor.</summary>
public sealed class RingRenderer : Renderer
{
    private const int Segments = 48;
    private const float LargeRadius = 2;   // world units; from there on the corners of so few lines would show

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
        var segments = MathF.Abs(Radius * matrix.M11) + MathF.Abs(Radius * matrix.M12) > LargeRadius ? 3 * Segments : Segments;
        if (Dashes == 0)
        {
            DrawArc(0, segments);
            return;
        }
        for (var i = 0; i < Dashes; i++)
            DrawArc(i * segments / Dashes, ((2 * i) + 1) * segments / (2 * Dashes));

        void DrawArc(int from, int to)
        {
            var strip = batch.Line;
            strip.Clear();
            for (var i = from; i <= to; i++)
                strip.Add(Vector2.Transform(Edge((float)i / segments), matrix), Width, color);
            strip.Draw(batch, Blend.Normal, hasRoundEnds: false);
        }
    }

    private Vector2 Edge(float part)
    {
        var (sin, cos) = MathF.SinCos(part * MathF.Tau);
        return new Vector2(cos, sin * Flatness) * Radius;
    }
}
