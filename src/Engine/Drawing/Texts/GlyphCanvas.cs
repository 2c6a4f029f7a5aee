using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>Where letters are drawn, one after the other: making a canvas for each would take longer than the letter.</summary>
internal sealed class GlyphCanvas
{
    private SKBitmap? bitmap;
    private SKCanvas? canvas;

    public SKPaint Paint { get; } = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>
    /// The pixels of that part of the plane on which the path lies, moved to the right and scaled, until the next letter is drawn. From row to row it
    /// is a stride of bytes.
    /// </summary>
    public ReadOnlySpan<byte> Draw(SKPath path, float x, float scale, int left, int top, int width, int height, out int stride)
    {
        if (bitmap == null || canvas == null || bitmap.Width < width || bitmap.Height < height)
            (bitmap, canvas) = Make(width, height);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, height));
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(x - left, -top);
        canvas.Scale(scale);
        canvas.DrawPath(path, Paint);
        canvas.Restore();
        stride = bitmap.RowBytes;
        return bitmap.GetPixelSpan();
    }

    private (SKBitmap Bitmap, SKCanvas Canvas) Make(int width, int height)
    {
        canvas?.Dispose();
        bitmap?.Dispose();
        var side = Math.Max(128, Math.Max(width, height));
        var made = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        return (made, new SKCanvas(made));
    }
}
