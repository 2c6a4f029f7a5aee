using System.Text;

namespace Engine.Drawing.Atlases;

/// <summary>Gives the text of an SVG the colours of a look. Ink stays ink.</summary>
internal static class Recoloring
{
    private const string Ink = "22162e";

    // Edge, four stones with the floor in their middle, joint, two walls: the same columns in every theme.
    private static readonly string[] crypt = Split("b9aed8 a093c2 9184b5 837aa8 766c9c 5f5586 3f315a 33264a");
    private static readonly Dictionary<Look, string[]> themes = new()
    {
        [Look.Mine] = Split("d9c6ad bfa88f ad977f 9b8672 8a7566 6b5652 43333a 33272e"),
        [Look.Hive] = Split("b5cdb8 98b3a0 869f90 768e82 677d76 4d6263 2b3f47 213239"),
        [Look.Forge] = Split("d9b0ad ba9092 a87f84 966f78 84606b 65465a 40283e 311e33"),
        [Look.Frost] = Split("dcebf7 b9cfe3 a5bdd5 92abc7 8099b8 617aa0 34466f 28375b"),
    };

    public static string Apply(string svg, Look look)
    {
        if (look is Look.Plain or Look.Crypt)
            return svg;
        var result = new StringBuilder(svg);
        for (var i = svg.IndexOf('#'); i >= 0 && i + 7 <= svg.Length; i = svg.IndexOf('#', i + 1))
        {
            var old = svg.Substring(i + 1, 6);
            if (!old.All(char.IsAsciiHexDigit))
                continue;
            var changed = Change(old, look);
            for (var digit = 0; digit < 6; digit++)
                result[i + 1 + digit] = changed[digit];
        }
        return result.ToString();
    }

    private static string Change(string old, Look look)
    {
        if (old == Ink || look == Look.Dark)
            return Ink;
        if (look == Look.Grey)
            return Grey(old);
        var column = Array.IndexOf(crypt, old);
        return column < 0 ? old : themes[look][column];
    }

    private static string Grey(string old)
    {
        var (red, green, blue) = (Part(old, 0), Part(old, 2), Part(old, 4));
        var light = (0.3f * red) + (0.59f * green) + (0.11f * blue);
        return Mix(red, 16) + Mix(green, 12) + Mix(blue, 44);

        string Mix(int part, int more) => ((int)MathF.Min(255, MathF.Round((light * 0.72f) + (part * 0.08f) + more))).ToString("x2");
    }

    private static int Part(string color, int start) => Convert.ToInt32(color.Substring(start, 2), 16);

    private static string[] Split(string colors) => colors.Split(' ');
}
