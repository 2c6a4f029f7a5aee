using System.Numerics;

namespace Engine.Drawing;

/// <content>Sprites that are sliced, tiled or filled in part.</content>
public sealed partial class Batch
{
    /// <summary>
    /// Draws a sliced sprite: its corners keep their size times <paramref name="cornerScale"/> if there is room, while its edges and middle are stretched.
    /// </summary>
    public void DrawSliced(Sprite sprite, in Matrix3x2 matrix, in Rect box, Color color, float cornerScale = 1, Blend blend = Blend.Normal)
    {
        var slice = sprite.Slice;
        var scale = MathF.Min(cornerScale, MathF.Min(
            box.Width / MathF.Max(slice.Left + slice.Right, 1), box.Height / MathF.Max(slice.Top + slice.Bottom, 1)));
        if (!(scale > 0) || FindImage(sprite, matrix, scale, scale) is not { } image)
            return;
        Use(image.Part.Page, blend);
        var packed = Pack(color, blend);
        Span<float> x = [box.X, box.X + (slice.Left * scale), box.Right - (slice.Right * scale), box.Right];
        Span<float> y = [box.Y, box.Y + (slice.Bottom * scale), box.Top - (slice.Top * scale), box.Top];
        Span<float> u = [0, slice.Left / sprite.Size.X, 1 - (slice.Right / sprite.Size.X), 1];
        Span<float> v = [0, slice.Bottom / sprite.Size.Y, 1 - (slice.Top / sprite.Size.Y), 1];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var piece = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (piece.Width > 0.001f && piece.Height > 0.001f)
                    AddPart(matrix, piece, image.Part, new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), packed);
            }
        }
    }

    /// <summary>Fills a rectangle with copies of a sprite, from the upper left corner. Those at the right and bottom edge are cut off.</summary>
    public void DrawTiled(Sprite sprite, in Matrix3x2 matrix, in Rect box, Color color, float unitSize = 1, Blend blend = Blend.Normal)
    {
        var tile = sprite.Size * unitSize;
        if (!(tile.X > 0) || !(tile.Y > 0) || FindImage(sprite, matrix, unitSize, unitSize) is not { } image)
            return;
        Use(image.Part.Page, blend);
        if (image.IsSolid)
            NoteHiding(matrix, box, color, blend);
        var packed = Pack(color, blend);
        for (var top = box.Top; top > box.Y + 0.001f; top -= tile.Y)
        {
            for (var left = box.X; left < box.Right - 0.001f; left += tile.X)
            {
                var size = Vector2.Min(tile, new Vector2(box.Right - left, top - box.Y));
                var part = new Rect(0, 1 - (size.Y / tile.Y), size.X / tile.X, size.Y / tile.Y);
                AddPart(matrix, new Rect(left, top - size.Y, size.X, size.Y), image.Part, part, packed);
            }
        }
    }

    /// <summary>Draws only a share of a sprite, from 0 to 1, clockwise from the top.</summary>
    public void DrawClock(Sprite sprite, in Matrix3x2 matrix, in Rect box, Color color, float value, Blend blend)
    {
        if (FindImage(sprite, matrix, box.Width / sprite.Size.X, box.Height / sprite.Size.Y) is not { } image)
            return;
        Use(image.Part.Page, blend);
        var packed = Pack(color, blend);
        // Draws triangles from the middle to the edge of the box, one for each eighth of a turn, so that every corner of the box is met.
        for (var start = 0f; start < value; start += 0.125f)
        {
            var middle = MathF.Min(start + 0.0625f, value);
            var end = MathF.Min(start + 0.125f, value);
            AddQuad(Corner(new Vector2(0.5f), matrix, box), Corner(OnEdge(start), matrix, box), Corner(OnEdge(middle), matrix, box), Corner(OnEdge(end), matrix, box));
        }

        Vertex Corner(Vector2 place, in Matrix3x2 matrix, in Rect box)
        {
            var part = image.Part;
            var texture = new Vector2(part.Left + ((part.Right - part.Left) * place.X), part.Bottom - ((part.Bottom - part.Top) * place.Y));
            return new Vertex(Vector2.Transform(box.Min + (place * box.Size), matrix), packed, texture);
        }
    }

    // The point on the edge of the unit square in the direction of a clock hand that has made this part of its turn.
    private static Vector2 OnEdge(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(0.5f) + (new Vector2(sin, cos) * (0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos))));
    }
}
