using System.Numerics;

namespace Engine.Drawing;

/// <summary>The trail behind a moving object: a line through its last positions, which gets narrower and fades.</summary>
public sealed class TrailRenderer : Renderer
{
    private const float LeastStep = 0.03f;

    private readonly List<(Vector2 Place, float Age)> marks = [];

    public TrailRenderer() => Layer = SortingLayer.Effect;

    /// <summary>How long a position stays in the trail.</summary>
    public float Seconds { get; set; } = 0.3f;

    /// <summary>The width next to the object, in world units.</summary>
    public float Width { get; set; } = 0.2f;

    public Blend Blend { get; set; }

    /// <summary>Removes the trail, for an object that was moved elsewhere at once.</summary>
    public void Clear() => marks.Clear();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected internal override void OnAfterFrame(float frameTime)
    {
        for (var i = 0; i < marks.Count; i++)
            marks[i] = (marks[i].Place, marks[i].Age + frameTime);
        while (marks.Count > 0 && marks[0].Age > Seconds)
            marks.RemoveAt(0);
        var place = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (marks.Count == 0 || Vector2.Distance(marks[^1].Place, place) > LeastStep)
            marks.Add((place, 0));
    }

    protected internal override Rect FindBounds()
    {
        if (marks.Count == 0)
            return default;
        var (min, max) = (marks[0].Place, marks[0].Place);
        foreach (var (place, _) in marks)
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        return Rect.FromCorners(min, max).Grown(Width);
    }

    protected internal override void Draw(Batch batch)
    {
        var strip = batch.Line;
        strip.Clear();
        var color = ShownColor;
        foreach (var (place, age) in marks)
        {
            var left = 1 - (age / Seconds);
            strip.Add(place, Width * left, color.WithAlpha(color.A * left));
        }
        strip.Add(new Vector2(Transform.Position.X, Transform.Position.Y), Width, color);
        strip.Draw(batch, Blend, hasRoundEnds: false);
    }
}
