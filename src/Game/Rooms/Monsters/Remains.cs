using System.Numerics;
using Engine.Drawing;

namespace Game.Rooms.Monsters;

/// <summary>The pieces that dead monsters leave on the floor. The oldest disappear when there are too many.</summary>
internal sealed class Remains : Renderer
{
    private const int Most = 160;
    private const int FewestOfOne = 4;
    private const float PiecesPerRadius = 9;
    private const float ShortestFlight = 0.55f;
    private const float LandsAfter = 0.3f; // the time until a piece lands, in seconds
    private const float FadeIn = 0.1f;
    private const float Strength = 0.75f;  // fainter than living monsters
    private const float GoldenTurn = 2.399963f;   // the golden angle spreads the pieces evenly, without using up random numbers of the fight

    private readonly Mark[] marks = new Mark[Most];
    private int count;
    private Rect bounds;

    private readonly record struct Mark(Sprite Sprite, Vector2 Place, float Angle, float Size, double Since);

    public Remains() => (Layer, Order) = (SortingLayer.Ground, 10);

    public void Leave(Sprite? bit, Vector2 feet, float radius)
    {
        if (bit == null)
            return;
        var number = FewestOfOne + (int)(PiecesPerRadius * radius);
        for (var i = 0; i < number; i++)
        {
            var turn = count * GoldenTurn;
            var away = (ShortestFlight + radius) * MathF.Sqrt((i + 0.5f) / number);
            var place = feet + (away * new Vector2(MathF.Cos(turn), 0.7f * MathF.Sin(turn)));
            marks[count++ % Most] = new Mark(bit, place, 3 * turn, 0.65f + (0.15f * (i % 4)), Runtime.Current.Clock.GameTime);
            var box = Rect.Around(place, Vector2.One);
            bounds = count == 1 ? box : bounds.Joined(box);
        }
    }

    protected override Rect FindBounds() => bounds;

    protected override void Draw(Batch batch)
    {
        var (now, seen) = (Runtime.Current.Clock.GameTime, batch.Seen.Grown(1));
        foreach (ref readonly var mark in marks.AsSpan(0, Math.Min(count, Most)))
        {
            var alpha = Math.Clamp((float)(now - mark.Since - LandsAfter) / FadeIn, 0, 1);
            if (alpha <= 0 || !seen.Contains(mark.Place))
                continue;
            var place = Matrix3x2.CreateScale(mark.Size) * Matrix3x2.CreateRotation(mark.Angle) * Matrix3x2.CreateTranslation(mark.Place);
            batch.DrawAtPivot(mark.Sprite, place, Color.White.WithAlpha(Strength * alpha), SpriteRenderer.UnitSize);
        }
    }
}
