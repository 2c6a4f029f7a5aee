using System.Numerics;

namespace Engine.Drawing;

/// <summary>A line through points in the world: traces, beams, ropes, arcs. Without points there is nothing to see.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly List<Vector2> points = [];

    public LineRenderer() => Layer = SortingLayer.Effect;

    /// <summary>In world units, at the first and at the last point.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;

    /// <summary>Multiplied into the colour toward the first point.</summary>
    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    public Blend Blend { get; set; }

    public int PointCount => points.Count;

    public void Clear() => points.Clear();

    public void Add(Vector3 point) => points.Add(new Vector2(point.X, point.Y));

    /// <summary>Draws through these, which are copied.</summary>
    public void SetPoints(List<Vector3> line, int first = 0)
    {
        points.Clear();
        for (var i = first; i < line.Count; i++)
            Add(line[i]);
    }

    protected internal override Rect FindBounds()
    {
        if (points.Count < 2)
            return default;
        var (low, high) = (points[0], points[0]);
        foreach (var point in points)
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        var width = new Vector2(MathF.Max(StartWidth, EndWidth));
        return new Rect(low.X - width.X, low.Y - width.Y, high.X - low.X + (2 * width.X), high.Y - low.Y + (2 * width.Y));
    }

    protected internal override void Draw(Batch batch)
    {
        if (points.Count < 2)
            return;
        var color = ShownColor;
        var (before, beforeColor) = (Side(0), color * StartColor);
        for (var i = 1; i < points.Count; i++)
        {
            var (side, sideColor) = (Side(i), color * Color.Lerp(StartColor, EndColor, i / (points.Count - 1f)));
            batch.FillQuad(points[i - 1] + before, points[i] + side, points[i] - side, points[i - 1] - before,
                beforeColor, sideColor, sideColor, beforeColor, Blend);
            (before, beforeColor) = (side, sideColor);
        }
    }

    /// <summary>From a point of the line to its edge.</summary>
    private Vector2 Side(int index)
    {
        var way = points[Math.Min(index + 1, points.Count - 1)] - points[Math.Max(index - 1, 0)];
        var length = way.Length();
        if (length < 1e-6f)
            return Vector2.Zero;
        var share = index / (points.Count - 1f);
        return new Vector2(-way.Y, way.X) / length * (StartWidth + ((EndWidth - StartWidth) * share)) / 2;
    }
}
