using System.Numerics;
using Engine.Drawing.Texts;

namespace Engine.Drawing;

/// <content>Lines of text.</content>
public sealed partial class Batch
{
    /// <summary>Draws one line of text, without breaks or tags, from a point on its baseline to the right.</summary>
    public void DrawText(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, in TextStyle style)
    {
        if (style.Outline is { } outline)
            DrawLetters(font, text, matrix, start, style.Size, outline.WithAlpha(outline.A * style.Color.A), isOutline: true);
        DrawLetters(font, text, matrix, start, style.Size, style.Color, isOutline: false);
    }

    /// <summary>Only the dark shape behind a line, for texts of several pieces.</summary>
    internal void DrawOutline(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, float size, Color color) =>
        DrawLetters(font, text, matrix, start, size, color, isOutline: true);

    private void DrawLetters(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, float size, Color color, bool isOutline)
    {
        var pixelSize = PixelSizeOf(matrix, size);
        var unitsPerPixel = size / pixelSize;
        var packed = Pack(color);
        foreach (var character in text.EnumerateRunes())
        {
            if (font.FindGlyph(new GlyphKey(character.Value, pixelSize, isOutline), Atlas) is { Part: { } part } glyph)
            {
                part.Page.LastUsed = Atlas.Frame;
                Use(part.Page, Blend.Normal);
                var box = new Rect(
                    start.X + (glyph.Left * unitsPerPixel), start.Y + ((glyph.Top - part.Height) * unitsPerPixel),
                    part.Width * unitsPerPixel, part.Height * unitsPerPixel);
                AddQuad(matrix, box, part, packed);
            }
            start.X += font.WidthOf(character) * size;
        }
    }

    // A text that grows a little keeps its letters; only a lasting change of size is worth new ones.
    private int PixelSizeOf(in Matrix3x2 matrix, float size)
    {
        var scale = ScaleOf(matrix);
        var step = scale is > 0.8f and < 1.25f || !(scale > 0) ? 1 : MathF.Pow(2, MathF.Round(2 * MathF.Log2(scale)) / 2);
        return (int)Math.Clamp(MathF.Round(size * pixelsPerUnit * step), 4, 512);
    }
}
