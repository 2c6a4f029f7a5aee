using System.Globalization;

namespace MeasureProgram;

/// <summary>The places that can be played, and the power of the player there.</summary>
internal static class Places
{
    private const int Tower = 900;

    private static readonly int[] sideRuns = [701, 702, 703, 704, 711, 712, 713, 714, 721, 722, 723, 724];

    public static IEnumerable<(int Dungeon, int Strength)> All =>
        [.. Enumerable.Range(1, 60).Select(dungeon => (dungeon, 0)), .. sideRuns.Select(run => (run, 0)), .. new[] { 14, 30, 45, 60 }.Select(strength => (Tower, strength))];

    public static IEnumerable<(int Dungeon, int Strength)> Bosses => Enumerable.Range(1, 10).Select(area => (6 * area, 0));

    public static IEnumerable<int> Guns => Enumerable.Range(21, 4).SelectMany(_ => Enumerable.Range(1, 9), (kind, number) => (100 * kind) + number);

    /// <param name="word">a number, a range such as 19-24, or a place and a strength such as 900@30</param>
    public static IEnumerable<(int Dungeon, int Strength)> Read(string word)
    {
        var parts = word.Split('@');
        var ends = parts[0].Split('-').Select(Number).ToArray();
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1).Select(dungeon => (dungeon, parts.Length > 1 ? Number(parts[1]) : 0));
    }

    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
