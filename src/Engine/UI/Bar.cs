/*
 * Draws a gauge in one of three ways: a slider if there is a knob, a filling that keeps its round
 * end, or one cut off at the value. A knob takes precedence over KeepsEnd. When the fill amount
 * changes, OnFilled shifts the child entities by the distance the knob travels, so both must use
 * the same margin.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>A gauge: a filling in a frame, with a knob if the player can drag it. Its children move with the knob.</summary>
public sealed class Bar : Image
{
    /// <summary>
    /// The knob's centre stays this far from either end of the bar.
    /// </summary>
    internal const float KnobTravelMargin = 14;

    private const float KnobSize = 56;
    private const float TrackHeight = 28;
    private const float FrameHeight = 36;   // the height of the frame sprites; it leaves 5 above and below a filling of height 26

    public Sprite? Frame { get; set; }

    public Sprite? Knob { get; set; }

    /// <summary>Whether the filling keeps its round end and gets shorter; otherwise it is cut off at the value.</summary>
    public bool KeepsEnd { get; set; }

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity)
    {
        var (box, color) = (Element.Local, Faded(opacity));
        if (Knob != null)
            DrawSlider(batch, matrix, box, color);
        else if (KeepsEnd)
            DrawRound(batch, matrix, box, color);
        else
            DrawCut(batch, matrix, box, color);
    }

    private protected override void OnFilled(float before)
    {
        if (Knob == null || EntityOrNull == null)
            return;
        // Only the difference is added, so children keep their offset from the knob. At width 228
        // the travel is 200, and going from 0.25 to 0.75 moves them by 100.
        var moved = new Vector3((FillAmount - before) * (Element.Width - (2 * KnobTravelMargin)), 0, 0);
        foreach (var child in Entity.ChildList)
            child.Transform.LocalPosition += moved;
    }

    private void DrawSlider(Batch batch, in Matrix3x2 matrix, in Rect box, Color color)
    {
        var middle = box.Center.Y;
        if (Frame != null)
            batch.DrawSliced(Frame, matrix, new Rect(box.X, middle - (TrackHeight / 2), box.Width, TrackHeight), color);
        // The filling lies 5 inside the track on all sides, and is never narrower than its height
        // of 18, even at 0.
        if (Sprite != null)
            batch.DrawSliced(Sprite, matrix, new Rect(box.X + 5, middle - 9, MathF.Max(18, (box.Width - 10) * FillAmount), 18), color);
        var place = new Vector2(box.X + KnobTravelMargin + ((box.Width - (2 * KnobTravelMargin)) * FillAmount), middle);
        // Drawn last, so that it covers the end of the filling.
        batch.Draw(Knob!, matrix, Fitted(Knob!, Rect.Around(place, new Vector2(KnobSize))), color);
    }

    private void DrawRound(Batch batch, in Matrix3x2 matrix, in Rect box, Color color)
    {
        // A framed bar of height 72 gets scale 2 and edge 10, which leaves 52 for the filling, or
        // 26 * 2. Without a frame the filling takes the full height.
        var (scale, edge) = Frame != null ? (box.Height / FrameHeight, box.Height * 5 / FrameHeight) : (box.Height / 26, 0);
        if (Frame != null)
            batch.DrawSliced(Frame, matrix, box, color, scale);
        if (FillAmount > 0 && Sprite != null)
        {
            // Never narrower than it is high, so a small value still shows the whole round end; at
            // 0 nothing is drawn.
            var width = MathF.Max(26 * scale, (box.Width - (2 * edge)) * FillAmount);
            batch.DrawSliced(Sprite, matrix, new Rect(box.X + edge, box.Y + edge, width, box.Height - (2 * edge)), color, scale);
        }
    }

    private void DrawCut(Batch batch, in Matrix3x2 matrix, in Rect box, Color color)
    {
        // A sliced frame is stretched over the box; any other is drawn in the rectangle that
        // Fitted returns. The filling follows, on top.
        if (Frame is { IsSliced: true })
            batch.DrawSliced(Frame, matrix, box, color);
        else if (Frame != null)
            batch.Draw(Frame, matrix, Fitted(Frame, box), color);
        DrawShape(batch, matrix, box, color);
    }
}
