using Engine.Drawing.Atlases;
using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>One font file of this machine.</summary>
internal sealed class FontFace(SKTypeface typeface)
{
    private const float MeasuredSize = 1000;
    private readonly SKFont measuring = new(typeface, MeasuredSize) { Subpixel = true, Hinting = SKFontHinting.None };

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
        using var font = new SKFont(typeface, key.PixelSize) { Subpixel = true, Hinting = SKFontHinting.None };
        using var path = font.GetGlyphPath(font.GetGlyph(key.Character));
        if (path == null || path.IsEmpty)
            return default;
        if (key.Quarter > 0)
            path.Offset(key.Quarter / 4f, 0);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var bounds = path.TightBounds;
        if (key.IsOutline)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = key.PixelSize * Font.OutlineWidth;
            paint.StrokeJoin = SKStrokeJoin.Round;
            bounds.Inflate(paint.StrokeWidth / 2, paint.StrokeWidth / 2);
        }
        var (left, top) = ((int)MathF.Floor(bounds.Left) - 1, (int)MathF.Floor(bounds.Top) - 1);
        var (width, height) = ((int)MathF.Ceiling(bounds.Right) + 1 - left, (int)MathF.Ceiling(bounds.Bottom) + 1 - top);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-left, -top);
            canvas.DrawPath(path, paint);
        }
        return new Glyph(atlas.Add(bitmap.GetPixelSpan().ToArray(), width, height), left, -top);
    }
}
