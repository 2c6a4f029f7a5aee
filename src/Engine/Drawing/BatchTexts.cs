using System.Numerics;
using Engine.Drawing.Texts;

namespace Engine.Drawing;

/// <content>Lines of text.</content>
public sealed partial class Batch
{
    private const int SharpUpTo = 48;   // letter size in pixels; larger letters need no separate pictures for places between two pixels

    /// <summary>True for texts that don't move: each letter is drawn for its exact size and place between the pixels.</summary>
    internal bool IsTextAtRest { get; set; }

    /// <summary>Draws one line of text, without breaks or tags, to the right of a point on its baseline.</summary>
    public void DrawText(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, in TextStyle style)
    {
        if (style.Outline is { } outline)
            DrawLetters(font, text, matrix, start, style.Size, outline.WithAlpha(outline.A * style.Color.A), isOutline: true);
        DrawLetters(font, text, matrix, start, style.Size, style.Color, isOutline: false);
    }

    /// <summary>Draws only the dark outline of a line, for texts that consist of several pieces.</summary>
    internal void DrawOutline(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, float size, Color color) =>
        DrawLetters(font, text, matrix, start, size, color, isOutline: true);

    private void DrawLetters(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, Vector2 start, float size, Color color, bool isOutline)
    {
        if (IsTextAtRest && matrix * views[^1] is { M11: > 0, M12: 0, M21: 0, M22: < 0 } toPixels)
        {
            DrawSharpLetters(font, text, matrix, toPixels, start, size, color, isOutline);
            return;
        }
        var pixelSize = PixelSizeOf(matrix, size);
        var unitsPerPixel = size / pixelSize;
        var packed = Pack(color);
        foreach (var character in text.EnumerateRunes())
        {
            if (font.FindGlyph(new GlyphKey(character.Value, pixelSize, isOutline, Quarter: 0), Atlas) is { Part: { } part } glyph)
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

    private void DrawSharpLetters(Font font, ReadOnlySpan<char> text, in Matrix3x2 matrix, in Matrix3x2 toPixels, Vector2 start, float size, Color color, bool isOutline)
    {
        var pixelSize = (int)Math.Clamp(MathF.Round(size * toPixels.M11), 4, 512);
        var packed = Pack(color);
        var x = (start.X * toPixels.M11) + toPixels.M31;
        var baseline = MathF.Round((start.Y * toPixels.M22) + toPixels.M32);
        foreach (var character in text.EnumerateRunes())
        {
            var quarters = (int)MathF.Round(x * 4);
            var key = new GlyphKey(character.Value, pixelSize, isOutline, pixelSize > SharpUpTo ? 0 : quarters & 3);
            if (font.FindGlyph(key, Atlas) is { Part: { } part } glyph)
            {
                part.Page.LastUsed = Atlas.Frame;
                Use(part.Page, Blend.Normal);
                var left = pixelSize > SharpUpTo ? MathF.Round(x) : quarters >> 2;
                var box = new Rect(
                    (left + glyph.Left - toPixels.M31) / toPixels.M11, (baseline - glyph.Top + part.Height - toPixels.M32) / toPixels.M22,
                    part.Width / toPixels.M11, part.Height / -toPixels.M22);
                AddQuad(matrix, box, part, packed);
            }
            x += font.WidthOf(character) * size * toPixels.M11;
        }
    }

    // The size in pixels at which the letters are drawn. A text that is scaled by less than a quarter keeps its letters; beyond that the size changes in
    // steps, so that a growing text does not need new letters in every frame.
    private int PixelSizeOf(in Matrix3x2 matrix, float size)
    {
        var scale = ScaleOf(matrix);
        var step = scale is > 0.8f and < 1.25f || !(scale > 0) ? 1 : MathF.Pow(2, MathF.Round(2 * MathF.Log2(scale)) / 2);
        return (int)Math.Clamp(MathF.Round(size * pixelsPerUnit * step), 4, 512);
    }
}
