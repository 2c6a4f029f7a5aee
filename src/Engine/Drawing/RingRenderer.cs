using System.Numerics;

namespace Engine.Drawing;

/// <summary>A ring around its entity, seen from above, or flattened as if it lay on the floor.</summary>
public sealed class RingRenderer : Renderer
{
    private const int MostSegments = 144;
    private const float LargeRadius = 2;   // in world units; a ring up to this size needs only a third of the segments

    private static readonly Vector2[] circle = [.. Enumerable.Range(0, MostSegments + 1)
        .Select(i => MathF.SinCos(i * MathF.Tau / MostSegments)).Select(edge => new Vector2(edge.Cos, edge.Sin))];

    /// <summary>The radius in the units of the entity, so it grows with the entity's scale.</summary>
    public float Radius { get; set; } = 1;

    /// <summary>The width of the line in world units, whatever the scale.</summary>
    public float Width { get; set; } = 0.04f;

    /// <summary>The height of the ring relative to its width.</summary>
    public float Flatness { get; set; } = 1;

    /// <summary>Splits the ring into this many equal arcs with gaps between them; 0 draws a whole ring.</summary>
    public int Dashes { get; set; }

    protected internal override Rect FindBounds() =>
        Rect.Around(Vector2.Zero, new Vector2(2 * Radius, 2 * Radius * Flatness)).Transformed(Transform.Matrix);

    protected internal override void Draw(Batch batch)
    {
        var (matrix, color) = (Transform.Matrix, ShownColor);
        if (MathF.Abs(matrix.GetDeterminant()) < 1e-8f || color.A <= 0)
            return;
        var step = MathF.Abs(Radius * matrix.M11) + MathF.Abs(Radius * matrix.M12) > LargeRadius ? 1 : 3;
        var segments = MostSegments / step;
        var size = new Vector2(Radius, Radius * Flatness);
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
                strip.Add(Vector2.Transform(circle[i * step] * size, matrix), Width, color);
            strip.Draw(batch, Blend.Normal, hasRoundEnds: false);
        }
    }
}
