using System.Globalization;

namespace ListenProgram;

internal sealed record Play(double Second, string Sound, string Bus, bool IsSilent)
{
    public bool IsEffect => !Sound.StartsWith("music/", StringComparison.Ordinal);
}

/// <summary>The lists that <see cref="Recorder"/> has written beside the samples.</summary>
internal sealed class Recording
{
    private readonly Dictionary<string, double[]> powers;   // the power of each sound and bus in each tenth of a second, by its name
    private readonly double[] sum;                          // the power of all sounds together

    /// <param name="path">the file with the samples</param>
    /// <param name="length">in tenths of a second</param>
    public Recording(string path, int length)
    {
        Plays = [.. Rows(PlaysOf(path)).Select(row => new Play(Number(row[0]), row[1], row[3], Number(row[4]) + Number(row[5]) == 0))];
        powers = Rows(LevelsOf(path)).GroupBy(row => row[0]).ToDictionary(rows => rows.Key, rows =>
        {
            var tenths = new double[length];
            foreach (var row in rows)
                tenths[(int)Math.Round(Number(row[1]) * 10)] = Loudness.ToPower(Number(row[2]));
            return tenths;
        });
        sum = new double[length];
        foreach (var sound in Plays.Select(play => play.Sound).Distinct())
        {
            for (var i = 0; i < length; i++)
                sum[i] += PowersOf(sound)[i];
        }

        static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);
    }

    public IReadOnlyList<Play> Plays { get; }

    public static string PlaysOf(string path) => Path.ChangeExtension(path, "plays.tsv");

    public static string LevelsOf(string path) => Path.ChangeExtension(path, "levels.tsv");

    /// <param name="name">the name of a sound or a bus</param>
    public double[] PowersOf(string name) => powers.GetValueOrDefault(name) ?? new double[sum.Length];

    /// <summary>The loudest tenth of a second in the first second of the play, in LUFS, and by how many decibels it is louder than all other sounds.</summary>
    public (double Level, double Above) Measure(Play play)
    {
        var own = PowersOf(play.Sound);
        var second = Math.Min((int)(play.Second * 10), sum.Length - 1)..Math.Min((int)(play.Second * 10) + 10, sum.Length);
        var rest = (sum[second].Sum() - own[second].Sum()) / sum[second].Length;
        var level = Loudness.ToLufs(own[second].Max());
        return (level, level - Math.Max(Loudness.ToLufs(rest), Loudness.Silence));
    }

    private static IEnumerable<string[]> Rows(string path) => File.ReadLines(path).Skip(1).Select(line => line.Split('\t'));
}
