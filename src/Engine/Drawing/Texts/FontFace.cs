using Engine.Drawing.Atlases;
using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>One font file of this machine.</summary>
internal sealed class FontFace(SKTypeface typeface)
{
    private const float MeasuredSize = 1000;
    private readonly SKFont measuring = new(typeface, MeasuredSize) { Subpixel = true, Hinting = SKFontHinting.None };
    private readonly Dictionary<int, (SKPath? Path, SKRect Bounds)> shapes = [];   // shapes of characters at the measured size; kept because fights show digits in ever new sizes
    private readonly GlyphCanvas canvas = new();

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
        if (!shapes.TryGetValue(key.Character, out var shape))
            shapes.Add(key.Character, shape = FindShape(key.Character));
        if (shape.Path is not { } path)
            return default;
        var (scale, x, line) = (key.PixelSize / MeasuredSize, key.Quarter / 4f, key.IsOutline ? key.PixelSize * Font.OutlineWidth / 2 : 0);
        canvas.Paint.Style = key.IsOutline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        canvas.Paint.StrokeWidth = 2 * line / scale;
        var (left, top) = ((int)MathF.Floor((shape.Bounds.Left * scale) + x - line) - 1, (int)MathF.Floor((shape.Bounds.Top * scale) - line) - 1);
        var width = (int)MathF.Ceiling((shape.Bounds.Right * scale) + x + line) + 1 - left;
        var height = (int)MathF.Ceiling((shape.Bounds.Bottom * scale) + line) + 1 - top;
        var pixels = canvas.Draw(path, x, scale, left, top, width, height, out var stride);
        return new Glyph(atlas.Add(pixels, stride, width, height), left, -top);
    }

    private (SKPath? Path, SKRect Bounds) FindShape(int character)
    {
        var path = measuring.GetGlyphPath(measuring.GetGlyph(character));
        return path == null || path.IsEmpty ? default : (path, path.TightBounds);
    }
}
