using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>Shows the picture of a camera or a film. The clip values cut off a part of each side, from 0 for nothing to 1 for everything.</summary>
public sealed class PictureFrame : Graphic
{
    public Picture? Picture { get; set; }

    public Sprite? Placeholder { get; set; }

    /// <summary>How far the picture reaches beyond each side of the frame, as a part of its size, for things that stick out.</summary>
    public float Overhang { get; set; }

    public float ClipLeft { get; set; }

    public float ClipRight { get; set; }

    public float ClipDown { get; set; }

    public float ClipUp { get; set; }

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity)
    {
        var (box, color) = (Element.Local, Faded(opacity));
        if (Picture != null)
        {
            var beyond = Overhang * box.Size;
            box = new Rect(box.X - beyond.X, box.Y - beyond.Y, box.Width + (2 * beyond.X), box.Height + (2 * beyond.Y));
            var (left, low) = (Math.Clamp(ClipLeft, 0, 1), Math.Clamp(ClipDown, 0, 1));
            var (right, high) = (1 - Math.Clamp(ClipRight, 0, 1), 1 - Math.Clamp(ClipUp, 0, 1));
            if (right <= left || high <= low)
                return;
            var part = new Rect(left, low, right - left, high - low);
            var whole = Picture is Film film ? film.FrameAt(Runtime.Current.Clock.RealTime) : new Rect(0, 0, 1, 1);
            var shown = new Rect(box.X + (left * box.Width), box.Y + (low * box.Height), part.Width * box.Width, part.Height * box.Height);
            batch.Draw(Picture, matrix, shown, color,
                new Rect(whole.X + (part.X * whole.Width), whole.Y + (part.Y * whole.Height), part.Width * whole.Width, part.Height * whole.Height));
        }
        else if (Placeholder != null)
        {
            var size = Placeholder.Size * MathF.Min(box.Width / Placeholder.Size.X, box.Height / Placeholder.Size.Y);
            batch.Draw(Placeholder, matrix, Rect.Around(box.Center, size), color);
        }
    }
}
