/*
 * Measures a WAV file in one pass and prints the results as text. The constructor reads the file
 * piece by piece and hands each piece to Add, which feeds the loudness, the peak and the counters.
 * If Recorder has left its lists beside the file, they are loaded as well, and Write goes on from
 * the figures of the whole to those of each bus and effect.
 */
using System.IO.Enumeration;
using Engine.Sound.Mixing;

namespace ListenProgram;

/// <summary>Describes a recording in numbers.</summary>
internal sealed class Report
{
    private const double QuietLufs = -60;        // softer parts count as silence
    private const int ShortestPauseTenths = 10;   // a second of silence counts as a pause

    private readonly Loudness whole;
    private readonly TruePeak peak = new();
    private readonly Recording? recording;
    /// <summary>
    /// The two sides count separately, so a second at 48 kHz adds 96000 to the length.
    /// </summary>
    private long length, clipped, rounded;   // numbers of samples of both sides

    public Report(string path)
    {
        using var wave = new WaveReader(path);
        whole = new Loudness(wave.Rate);
        // Room for one second of both sides; an empty piece marks the end of the file.
        var buffer = new float[wave.Rate * 2];
        for (var piece = wave.Read(buffer); piece.Length > 0; piece = wave.Read(buffer))
            Add(piece);
        // Must follow the loop, since the recording needs the final number of tenths for its
        // arrays.
        if (File.Exists(Recording.PlaysOf(path)))
            recording = new Recording(path, whole.Tenths.Count);
    }

    /// <summary>The loudness of the whole recording in LUFS.</summary>
    public double Level => Loudness.Integrate(whole.Tenths);

    /// <summary>The highest point in decibels, where 0 is full scale.</summary>
    public double Peak => 20 * Math.Log10(peak.Highest);

    /// <param name="writer">writes to the console or a file</param>
    /// <param name="sounds">the sounds to list one by one; a star stands for any text</param>
    public void Write(TextWriter writer, IReadOnlyCollection<string> sounds)
    {
        writer.WriteLine($"all       {Level,6:0.0} LUFS in {whole.Tenths.Count / 10.0:0.0} s");
        writer.WriteLine($"true peak {Peak,6:0.0} dB, {clipped} samples clipped, {100.0 * rounded / length:0.00} % rounded off by the mixer");
        writer.WriteLine($"silences  {string.Join(", ", FindPauses().Select(pause => $"{pause.Length / 10.0:0.0} s at {pause.Start / 10.0:0.0}"))}");
        if (recording == null)
            return;
        // The buses are taken from the plays, because the list of levels holds sounds and buses
        // under the same kind of name.
        foreach (var bus in recording.Plays.Select(play => play.Bus).Distinct().Order())
            writer.WriteLine($"{bus,-10}{Loudness.Integrate(recording.PowersOf(bus)),6:0.0} LUFS");
        WriteEffects(writer, recording, sounds);
    }

    private void Add(ReadOnlySpan<float> stereo)
    {
        // The filters carry their state from one piece to the next, so the pieces must come in
        // order and without gaps.
        whole.Add(stereo);
        peak.Add(stereo);
        length += stereo.Length;
        foreach (var sample in stereo)
        {
            clipped += Math.Abs(sample) >= 1 ? 1 : 0;
            rounded += Math.Abs(sample) > Mixer.Knee ? 1 : 0;
        }
    }

    /// <summary>
    /// Start is the first tenth after the last loud one. If tenths 20 to 34 are quiet and 35 is
    /// loud, the result is (20, 15), printed as "1.5 s at 2.0".
    /// </summary>
    private IEnumerable<(int Start, int Length)> FindPauses()
    {
        var start = 0;
        // Goes one step past the last tenth, so that silence at the very end is closed and
        // reported too.
        for (var i = 0; i <= whole.Tenths.Count; i++)
        {
            if (i < whole.Tenths.Count && Loudness.ToLufs(whole.Tenths[i]) < QuietLufs)
                continue;
            if (i - start > ShortestPauseTenths)
                yield return (start, i - start);
            start = i + 1;
        }
    }

    private static void WriteEffects(TextWriter writer, Recording recording, IReadOnlyCollection<string> sounds)
    {
        // A lookup gives an empty sequence for a missing key, so it does not matter if no play, or
        // every play, was silent.
        var effects = recording.Plays.Where(play => play.IsEffect).ToLookup(play => play.IsSilent);
        var silent = effects[true].CountBy(play => play.Sound).OrderByDescending(sound => sound.Value).Select(sound => $"{sound.Key} {sound.Value}");
        writer.WriteLine($"unheard   {effects[true].Count()} of {effects.Sum(plays => plays.Count())} effects: {string.Join(", ", silent)}");
        writer.WriteLine($"\n{"effect",-24} plays   LUFS   above all else in the same second: mostly, at worst");
        // Measures each audible play and sorts the sounds by their median distance from all else,
        // so those that are drowned out most come first. Patterns ignore case.
        var rows = effects[false]
            .Where(play => sounds.Any(name => FileSystemName.MatchesSimpleExpression(name, play.Sound)))
            .GroupBy(play => play.Sound, recording.Measure)
            .Select(plays => (Sound: plays.Key, Levels: plays.Select(play => play.Level).Order().ToList(), Above: plays.Select(play => play.Above).Order().ToList()))
            .OrderBy(row => row.Above[row.Above.Count / 2]);
        // Both lists are sorted upwards, each by itself. Of 25 plays, index 12 is the median and
        // index 2 stands for the worst, which leaves out the two lowest; below 10 plays it is the
        // lowest itself.
        foreach (var (sound, levels, above) in rows)
            writer.WriteLine($"{sound,-24} {above.Count,5} {levels[above.Count / 2],6:0.0} {Signed(above[above.Count / 2])} {Signed(above[above.Count / 10])}");

        // Adding 0.0 turns a negative zero into a positive one: -0.04 rounds to -0 and is shown as
        // "+0.0".
        static string Signed(double decibels) => $"{Math.Round(decibels, 1) + 0.0,6:+0.0;-0.0}";
    }
}
