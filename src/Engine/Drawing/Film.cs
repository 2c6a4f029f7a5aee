using SkiaSharp;

namespace Engine.Drawing;

/// <summary>A silent film of a few seconds in an endless loop. Its file, <c>content/films/KEY.webp</c>, holds the frames row by row.</summary>
public sealed class Film : Picture
{
    public const int Side = 6;   // frames in each row, and number of rows
    public const double FramesPerSecond = 12;

    private const int Quality = 70;

    private Film(Pixels pixels)
        : base(pixels) { }

    /// <summary>Loads a film, which the caller disposes; null when there is none with that key.</summary>
    public static async Task<Film?> Load(string key)
    {
        var path = Runtime.Current.Assets.PathOf($"films/{key}.webp");
        return await Runtime.Current.Background.Run(() => File.Exists(path) ? Read(path) : null) is { } pixels ? new Film(pixels) : null;
    }

    /// <summary>Writes a film of <see cref="Side"/> × <see cref="Side"/> pictures, each cut to its middle.</summary>
    public static unsafe void Save(IReadOnlyList<Pixels> frames, string path)
    {
        const int width = 372, height = 210;
        const float Shown = 0.62f;
        using var sheet = new SKBitmap(new SKImageInfo(width * Side, height * Side, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(sheet);
        for (var i = 0; i < frames.Count; i++)
        {
            var frame = frames[i];
            fixed (byte* bytes = frame.Bytes)
            {
                using var image = SKImage.FromPixels(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Opaque), (IntPtr)bytes);
                var shown = new SKSize(frame.Width * Shown, frame.Width * Shown * height / width);
                canvas.DrawImage(image, SKRect.Create((frame.Width - shown.Width) / 2, (frame.Height - shown.Height) / 2, shown.Width, shown.Height),
                    SKRect.Create(i % Side * width, i / Side * height, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        }
        using var file = File.Create(path);
        sheet.Encode(file, SKEncodedImageFormat.Webp, Quality);
    }

    /// <summary>The part of the picture that holds the frame for this second.</summary>
    public Rect FrameAt(double seconds)
    {
        var frame = (int)(seconds * FramesPerSecond) % (Side * Side);
        const float Part = 1f / Side;
        return new Rect(frame % Side * Part, 1 - (((frame / Side) + 1) * Part), Part, Part);
    }

    private static Pixels Read(string path)
    {
        using var codec = SKCodec.Create(path) ?? throw new InvalidDataException($"{path} is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var result = codec.GetPixels(info, out var bytes);
        return result == SKCodecResult.Success ? new Pixels(info.Width, info.Height, bytes) : throw new InvalidDataException($"{path}: {result}");
    }
}
