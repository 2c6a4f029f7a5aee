using SkiaSharp;

namespace Engine.Drawing.Texts;

/// <summary>A bitmap on which letters are drawn one after another, because making a new one takes longer than drawing the letter.</summary>
internal sealed class GlyphCanvas
{
    private SKBitmap? bitmap;
    private SKCanvas? canvas;

    public SKPaint Paint { get; } = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>
    /// Draws a path, moved to the right and scaled, and returns the pixels of the given part of the plane. They are valid until the next
    /// letter is drawn; the stride is the number of bytes in a row.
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
