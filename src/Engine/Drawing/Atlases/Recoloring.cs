using System.Text;

namespace Engine.Drawing.Atlases;

/// <summary>Replaces the colours in the text of an SVG. Ink, the colour of outlines, stays.</summary>
internal sealed class Recoloring(Func<string, string> change)
{
    private const string Ink = "22162e";

    /// <summary>Makes a sprite grey, for things that cannot be used now.</summary>
    public static readonly Recoloring Grey = new(MakeGrey);

    /// <summary>Makes everything the colour of ink, so that only the shape is left.</summary>
    public static readonly Recoloring Dark = new(_ => Ink);

    /// <summary>Replaces each colour of one list by that of the other in the same place: "b9aed8 a093c2 …".</summary>
    public static Recoloring Exchange(string colors, string others)
    {
        var pairs = colors.Split(' ').Zip(others.Split(' ')).ToDictionary(pair => pair.First, pair => pair.Second);
        return new Recoloring(color => pairs.GetValueOrDefault(color, color));
    }

    public string Apply(string svg)
    {
        var result = new StringBuilder(svg);
        for (var i = svg.IndexOf('#'); i >= 0 && i + 7 <= svg.Length; i = svg.IndexOf('#', i + 1))
        {
            var old = svg.Substring(i + 1, 6);
            if (old == Ink || !old.All(char.IsAsciiHexDigit))
                continue;
            var changed = change(old);
            for (var digit = 0; digit < 6; digit++)
                result[i + 1 + digit] = changed[digit];
        }
        return result.ToString();
    }

    private static string MakeGrey(string old)
    {
        var (red, green, blue) = (Part(old, 0), Part(old, 2), Part(old, 4));
        var light = (0.3f * red) + (0.59f * green) + (0.11f * blue);
        return Mix(red, 16) + Mix(green, 12) + Mix(blue, 44);

        string Mix(int part, int more) => $"{(int)MathF.Min(255, MathF.Round((light * 0.72f) + (part * 0.08f) + more)):x2}";
    }

    private static int Part(string color, int start) => Convert.ToInt32(color.Substring(start, 2), 16);
}
