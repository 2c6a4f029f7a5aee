using System.Globalization;
using System.Text;

namespace Engine.Drawing.Atlases;

/// <summary>What the first tag of an SVG file says: its view box, the insets of a sliced sprite, and the most pixels that its longer side ever needs.</summary>
internal readonly record struct SpriteHeader(float Left, float Top, float Width, float Height, Insets Slice, float MostPixels)
{
    private const float MostOfAny = 4096;

    public static SpriteHeader Read(string path)
    {
        Span<byte> bytes = stackalloc byte[512];
        using var file = File.OpenRead(path);
        var text = Encoding.UTF8.GetString(bytes[..file.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)]);
        var start = text.IndexOf("<svg", StringComparison.Ordinal);
        var end = start < 0 ? -1 : text.IndexOf('>', start);
        if (end < 0)
            throw new FormatException($"{path}: line 1: no <svg> tag");
        var tag = text[start..end];
        var box = Numbers(tag, "viewBox", 4, path) ?? throw new FormatException($"{path}: line 1: no viewBox");
        var slice = Numbers(tag, "data-slice", 4, path) is { } insets ? new Insets(insets[0], insets[1], insets[2], insets[3]) : default;
        if (box[2] <= 0 || box[3] <= 0)
            throw new FormatException($"{path}: line 1: the viewBox is empty");
        return new SpriteHeader(box[0], box[1], box[2], box[3], slice, Numbers(tag, "data-pixels", 1, path)?[0] ?? MostOfAny);
    }

    private static float[]? Numbers(string tag, string attribute, int count, string path)
    {
        var start = tag.IndexOf(attribute + "=\"", StringComparison.Ordinal);
        if (start < 0)
            return null;
        start += attribute.Length + 2;
        var words = tag[start..Math.Max(start, tag.IndexOf('"', start))].Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
        {
            if (words.Length != count || !float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw new FormatException($"{path}: line 1: {attribute} needs {count} numbers");
        }
        return numbers;
    }
}
