using System.Numerics;

namespace Engine.Drawing;

/// <summary>A line through points in the world, for traces, beams, ropes and arcs. Without points nothing is drawn.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly List<Vector2> points = [];

    public LineRenderer() => Layer = SortingLayer.Effect;

    /// <summary>The width at the first point, in world units.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;

    /// <summary>Multiplied into the colour towards the first point.</summary>
    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    /// <summary>The colour of a dark edge around the line, like that of figures; null for none.</summary>
    public Color? Outline { get; set; }

    public float OutlineWidth { get; set; } = 0.04f;

    /// <summary>A sprite to repeat along the line instead of a plain colour, as high as the line is wide.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>A sprite drawn at the first point and turned with the line. The repeated sprite begins where this one ends.</summary>
    public Sprite? StartSprite { get; set; }

    /// <summary>A sprite drawn at the last point and turned with the line.</summary>
    public Sprite? EndSprite { get; set; }

    public Blend Blend { get; set; }

    public int PointCount => points.Count;

    public void Clear() => points.Clear();

    public void Add(Vector3 point) => points.Add(new Vector2(point.X, point.Y));

    /// <summary>Copies the points of the line, from index <paramref name="first"/> on.</summary>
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
        var ends = StartSprite == null && EndSprite == null ? 0 : 1;   // room for the sprites at the ends, which are all shorter than one world unit
        return Rect.FromCorners(low, high).Grown(MathF.Max(StartWidth, EndWidth) + OutlineWidth + ends);
    }

    protected internal override void Draw(Batch batch)
    {
        if (points.Count < 2)
            return;
        var strip = batch.Line;
        strip.Clear();
        var color = ShownColor;
        for (var i = 0; i < points.Count; i++)
        {
            var share = i / (points.Count - 1f);
            strip.Add(points[i], StartWidth + ((EndWidth - StartWidth) * share), color * Color.Lerp(StartColor, EndColor, share));
        }
        if (Sprite != null)
        {
            DrawSprites(batch, Sprite, color);
            return;
        }
        if (Outline is { } ink)
            strip.Draw(batch, Blend, hasRoundEnds: true, OutlineWidth, ink);
        strip.Draw(batch, Blend, hasRoundEnds: true);
    }

    private void DrawSprites(Batch batch, Sprite sprite, Color color)
    {
        var unit = StartWidth / sprite.Size.Y;
        batch.Line.Draw(batch, sprite, Blend, StartSprite?.Box(unit).Right ?? 0, -(EndSprite?.Box(unit).X ?? 0));
        if (StartSprite != null)
            batch.DrawAtPivot(StartSprite, Along(points[0], points[1] - points[0]), color * StartColor, unit, Blend);
        if (EndSprite != null)
            batch.DrawAtPivot(EndSprite, Along(points[^1], points[^1] - points[^2]), color * EndColor, unit, Blend);
    }

    private static Matrix3x2 Along(Vector2 place, Vector2 direction)
    {
        direction = direction.LengthSquared() > 0 ? Vector2.Normalize(direction) : Vector2.UnitX;
        return new Matrix3x2(direction.X, direction.Y, -direction.Y, direction.X, place.X, place.Y);
    }
}
