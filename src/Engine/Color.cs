using System.Globalization;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A colour with its opacity, each part from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Color operator *(Color one, Color other) =>
        new(one.R * other.R, one.G * other.G, one.B * other.B, one.A * other.A);

    /// <summary>Reads <c>#rrggbb</c> or <c>#rrggbbaa</c>, with or without the <c>#</c>.</summary>
    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is not a colour like #ff8800");

    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        color = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var bits))
            return false;
        if (text.Length == 6)
            bits = (bits << 8) | 0xff;
        color = new Color((bits >> 24) / 255f, ((bits >> 16) & 0xff) / 255f, ((bits >> 8) & 0xff) / 255f, (bits & 0xff) / 255f);
        return true;
    }

    public static Color Lerp(Color from, Color to, float amount) => new(
        from.R + ((to.R - from.R) * amount), from.G + ((to.G - from.G) * amount),
        from.B + ((to.B - from.B) * amount), from.A + ((to.A - from.A) * amount));

    public Color WithAlpha(float alpha) => this with { A = alpha };
}
