using SkiaSharp;

namespace Engine.Drawing;

/// <summary>A finished picture in memory, four bytes for each pixel (red first), row by row from the top.</summary>
public sealed record Pixels(int Width, int Height, byte[] Bytes)
{
    public Color this[int x, int y]
    {
        get
        {
            var start = ((y * Width) + x) * 4;
            return new Color(Bytes[start] / 255f, Bytes[start + 1] / 255f, Bytes[start + 2] / 255f);
        }
    }

    public unsafe void SavePng(string path)
    {
        fixed (byte* bytes = Bytes)
        {
            using var pixmap = new SKPixmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque), (IntPtr)bytes);
            using var file = File.Create(path);
            using var data = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))
                ?? throw new IOException($"{path}: the picture cannot be written");
            data.SaveTo(file);
        }
    }
}
