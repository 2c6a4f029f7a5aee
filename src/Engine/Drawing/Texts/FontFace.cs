using Engine.Drawing.Atlases;
using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>One font file of this machine.</summary>
internal sealed class FontFace(SKTypeface typeface)
{
    private const float MeasuredSize = 1000;
    private readonly SKFont measuring = new(typeface, MeasuredSize) { Subpixel = true, Hinting = SKFontHinting.None };
    private readonly SKFont drawing = new(typeface) { Subpixel = true, Hinting = SKFontHinting.None };
    private readonly GlyphCanvas canvas = new();

    public string Name => typeface.FamilyName;

    public bool Has(int character) => measuring.ContainsGlyph(character);

    public float WidthOf(int character)
    {
        Span<ushort> glyph = [measuring.GetGlyph(character)];
        Span<float> width = stackalloc float[1];
        measuring.GetGlyphWidths(glyph, width, []);
        return width[0] / MeasuredSize;
    }

    public Glyph Draw(GlyphKey key, Atlas atlas)
    {
        drawing.Size = key.PixelSize;
        using var path = drawing.GetGlyphPath(drawing.GetGlyph(key.Character));
        if (path == null || path.IsEmpty)
            return default;
        if (key.Quarter > 0)
            path.Offset(key.Quarter / 4f, 0);
        var bounds = path.TightBounds;
        canvas.Paint.Style = key.IsOutline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        if (key.IsOutline)
        {
            canvas.Paint.StrokeWidth = key.PixelSize * Font.OutlineWidth;
            bounds.Inflate(canvas.Paint.StrokeWidth / 2, canvas.Paint.StrokeWidth / 2);
        }
        var (left, top) = ((int)MathF.Floor(bounds.Left) - 1, (int)MathF.Floor(bounds.Top) - 1);
        var (width, height) = ((int)MathF.Ceiling(bounds.Right) + 1 - left, (int)MathF.Ceiling(bounds.Bottom) + 1 - top);
        var pixels = canvas.Draw(path, left, top, width, height, out var stride);
        return new Glyph(atlas.Add(pixels, stride, width, height), left, -top);
    }
}
