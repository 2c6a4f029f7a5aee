using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Engine.Drawing.Svg;
using SkiaSharp;

namespace Engine.Drawing.Atlases;

/// <summary>The pixels of a sprite in the form of <see cref="PagePixels"/>, and the part of its view box that they cover, from 0 to 1 with y down.</summary>
internal readonly record struct Raster(byte[] Pixels, int Width, int Height, Rect Covers)
{
    /// <summary>Whether every pixel is opaque.</summary>
    public bool IsSolid()
    {
        foreach (var pixel in MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan(0, PagePixels.CountBytes(Width, Height))))
        {
            if (pixel >> 24 < 255)
                return false;
        }
        return true;
    }

    /// <summary>Returns the colours without premultiplied opacity, as operating systems want them.</summary>
    public byte[] PlainPixels()
    {
        var result = PagePixels.WithoutEdge(Pixels, Width, Height);
        for (var i = 0; i < result.Length; i += 4)
        {
            var alpha = Math.Max((byte)1, result[i + 3]);
            for (var part = 0; part < 3; part++)
                result[i + part] = (byte)Math.Min(255, result[i + part] * 255 / alpha);
        }
        return result;
    }
}

/// <summary>Draws a sprite from its file. Can be used from any thread.</summary>
internal sealed class SpriteSource(string path, string? part, Recoloring? look, RasterStore? store)
{
    private readonly Lock reading = new();
    private readonly WeakReference<SKPicture?> picture = new(null);   // only a weak reference, because the picture is large and seldom needed again
    private bool isBroken;
    private UInt128? digest;

    /// <summary>Draws the sprite so that its view box fills whole pixels. Null when the file cannot be read.</summary>
    public Raster? Draw(float width, float height, float scale)
    {
        var (wide, high) = (Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)));
        if (store == null || FindDigest() is not { } source)
            return Draw(width, height, wide, high);
        var key = new RasterKey(source, wide, high);
        if (store.Find(key) is { } stored)
            return stored;
        var drawn = Draw(width, height, wide, high);
        if (drawn is { } raster)
            store.Add(key, raster);
        return drawn;
    }

    private Raster? Draw(float width, float height, int wide, int high)
    {
        if (Read() is not { } drawing)
            return null;
        using var bitmap = new SKBitmap(new SKImageInfo(wide, high, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(wide / width, high / height);
            canvas.DrawPicture(drawing);
        }
        GC.KeepAlive(drawing);   // the drawing must live until here, because Skia holds only a raw pointer to it
        var pixels = bitmap.GetPixelSpan();
        return part == null
            ? new Raster(PagePixels.WithEdge(pixels, wide * 4, wide, high), wide, high, new Rect(0, 0, 1, 1))
            : Trim(pixels, wide, high);
    }

    // Cuts off empty edges. Parts of a figure are drawn in the box of the whole figure, which is mostly empty.
    private static Raster Trim(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (left, top, right, bottom) = (width, height, -1, -1);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                if (pixels[(((y * width) + x) * 4) + 3] == 0)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x));
                (top, bottom) = (Math.Min(top, y), y);
            }
        }
        if (right < 0)
            return new Raster(PagePixels.WithEdge(pixels, 4, 1, 1), 1, 1, new Rect(0, 0, 1f / width, 1f / height));
        // One empty pixel is left on each side, so that the edge stays smooth when the part turns.
        (left, top, right, bottom) = (Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(width, right + 2), Math.Min(height, bottom + 2));
        var (wide, high) = (right - left, bottom - top);
        var result = PagePixels.WithEdge(pixels[(((top * width) + left) * 4)..], width * 4, wide, high);
        return new Raster(result, wide, high, new Rect((float)left / width, (float)top / height, (float)wide / width, (float)high / height));
    }

    private UInt128? FindDigest()
    {
        lock (reading)
        {
            if (digest != null)
                return digest;
            try
            {
                return digest = MemoryMarshal.Read<UInt128>(MD5.HashData(Encoding.UTF8.GetBytes(ReadText() + part)));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return null;   // not reported here: drawing reads the file again and reports the fault then
            }
        }
    }

    private SKPicture? Read()
    {
        lock (reading)
        {
            if (picture.TryGetTarget(out var known) || isBroken)
                return known;
            try
            {
                known = SvgDrawing.Record(ReadText(), part);
                picture.SetTarget(known);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or System.Xml.XmlException or FormatException)
            {
                isBroken = true;
                Log.Error(path, exception);
            }
            return known;
        }
    }

    private string ReadText() => look == null ? File.ReadAllText(path) : look.Apply(File.ReadAllText(path));
}
