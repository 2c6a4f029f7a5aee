namespace GalleryProgram.Tours;

/// <summary>Suggests similar names for one that does not exist.</summary>
internal static class Spelling
{
    private const int Shown = 5;

    public static FormatException Unknown(string name, IEnumerable<string> names) =>
        new($"{name} is unknown; there is {string.Join(", ", names.OrderByDescending(one => Likeness(name, one)).Take(Shown))}, …");

    // Counts the pairs of letters that both names contain.
    private static double Likeness(string one, string other)
    {
        var (pairs, others) = (PairsOf(one), PairsOf(other));
        return 2.0 * pairs.Intersect(others).Count() / (pairs.Count + others.Count + 1);
    }

    private static HashSet<(char, char)> PairsOf(string name) => [.. name.ToUpperInvariant().Zip(name.ToUpperInvariant().Skip(1))];
}
