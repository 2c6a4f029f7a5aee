using SkiaSharp;

namespace Engine.Drawing;

/// <summary>A finished picture in memory, four bytes for each pixel (red first), row by row from the top.</summary>
public sealed record Pixels(int Width, int Height, byte[] Bytes)
{
    private const float WebpQuality = 55;

    public Color this[int x, int y]
    {
        get
        {
            var start = ((y * Width) + x) * 4;
            return new Color(Bytes[start] / 255f, Bytes[start + 1] / 255f, Bytes[start + 2] / 255f);
        }
    }

    /// <summary>The part in the middle.</summary>
    public Pixels CutMiddle(int width, int height)
    {
        var cut = new byte[width * height * 4];
        for (var row = 0; row < height; row++)
            Array.Copy(Bytes, ((((Height - height) / 2) + row) * Width + ((Width - width) / 2)) * 4, cut, row * width * 4, width * 4);
        return new Pixels(width, height, cut);
    }

    /// <summary>Writes a file, as PNG or, if its name ends so, as a much smaller WebP.</summary>
    public unsafe void Save(string path)
    {
        fixed (byte* bytes = Bytes)
        {
            using var pixmap = new SKPixmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque), (IntPtr)bytes);
            using var file = File.Create(path);
            using var data = (path.EndsWith(".webp", StringComparison.Ordinal)
                ? pixmap.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, WebpQuality))
                : pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))) ?? throw new IOException($"{path}: the picture cannot be written");
            data.SaveTo(file);
        }
    }
}
