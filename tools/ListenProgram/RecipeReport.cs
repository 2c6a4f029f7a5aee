using System.IO.Enumeration;
using Engine.Sound;
using Engine.Sound.Recipes;
using Engine.Sound.Rendering;

namespace ListenProgram;

/// <summary>Renders recipes as the game does, measures them and names those that break a rule of content/sounds/README.md.</summary>
/// <param name="folder">contains the recipes</param>
/// <param name="output">gets a WAV file for each sound; null to write none</param>
internal sealed class RecipeReport(string folder, string? output)
{
    private const double ClippingDb = -0.5;   // 0 is full scale
    private const double MostAtTheEdgesDb = -12;   // how loud all above 6 kHz, or all below 35 Hz, may be beside the whole
    private const double LongestSilenceSec = 0.06, LongestEffectSec = 3.2;
    private const double StartStep = 0.03, EndStep = 0.003;

    /// <summary>Writes a line for each take of an effect and each layer of a tune.</summary>
    /// <param name="writer">to the console or a file</param>
    /// <param name="names">the sounds to render; a star stands for anything</param>
    /// <param name="onlyFaults">whether to leave out sounds that keep all rules</param>
    /// <returns>whether all sounds keep the rules</returns>
    public bool Write(TextWriter writer, IReadOnlyCollection<string> names, bool onlyFaults)
    {
        var isFine = true;
        writer.WriteLine($"{"sound",-30}      s   peak   LUFS   >6k");
        var lines = FindSounds().Where(sound => names.Any(name => FileSystemName.MatchesSimpleExpression(name, sound))).AsParallel().AsOrdered().SelectMany(Measure);
        foreach (var (line, faults) in lines)
        {
            isFine &= faults == "";
            if (!onlyFaults || faults != "")
                writer.WriteLine($"{line}  {faults}");
        }
        return isFine;
    }

    private IEnumerable<string> FindSounds() => Names("effects").Concat(Names("music").Select(name => ClipReader.Music + name));

    private IEnumerable<string> Names(string kind) => Directory.GetFiles(Path.Combine(folder, kind), "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal);

    private IEnumerable<(string Line, string Faults)> Measure(string sound)
    {
        var clip = ClipReader.Read(folder, sound);
        var takes = clip.Render();
        if (!clip.IsTune)
            return takes.Select((take, number) => Measure(clip, takes.Length > 1 ? $"{sound} {number}" : sound, ToStereo(take, 0)));
        var layers = clip.Layers.Select((layer, i) => (Name: $"{sound} {layer}", Stereo: ToStereo(takes[0], i))).ToList();
        if (layers.Count > 1)
            layers.Add((sound, [.. layers[0].Stereo.Zip(layers[1].Stereo, (a, b) => a + b)]));
        return layers.Select(layer => Measure(clip, layer.Name, layer.Stereo));
    }

    private (string Line, string Faults) Measure(SoundClip clip, string name, float[] stereo)
    {
        if (output != null)
        {
            using var wave = new WaveWriter(Path.Combine(output, name.Replace('/', '-').Replace(' ', '-') + ".wav"));
            wave.Write(stereo);
        }
        var mono = Enumerable.Range(0, stereo.Length / 2).Select(i => (stereo[i * 2] + stereo[i * 2 + 1]) / 2).ToArray();
        var seconds = (double)mono.Length / SoundFormat.Rate;
        var peak = 20 * Math.Log10(stereo.Max(Math.Abs));
        var loudness = new Loudness(SoundFormat.Rate);
        loudness.Add(stereo);
        loudness.Add(new float[SoundFormat.Rate / 5]);
        var level = clip.IsTune ? Loudness.Integrate(loudness.Tenths) : Loudness.ToLufs(loudness.Tenths.Max());
        var high = Share(mono, FilterType.High, 6000);
        return ($"{name,-30} {seconds,6:0.00} {peak,6:0.0} {level,6:0.0} {high,5:0}", string.Join(", ", FindFaults()));

        IEnumerable<string> FindFaults()
        {
            if (peak > ClippingDb)
                yield return "clips";
            if (high > MostAtTheEdgesDb)
                yield return "harsh";
            if (Share(mono, FilterType.Low, 35) > MostAtTheEdgesDb)
                yield return "rumbles";
            if (clip.Loops)
                yield break;   // a loop has no end, and closes by itself
            if (mono.Reverse().TakeWhile(sample => Math.Abs(sample) < SoundFormat.Silent / 2).Count() > LongestSilenceSec * SoundFormat.Rate)
                yield return "ends with silence";
            if (Math.Abs(mono[0]) > StartStep || Math.Abs(mono[^1]) > EndStep)
                yield return "clicks at its start or end";
            if (!clip.IsTune && seconds > LongestEffectSec)
                yield return "long";
        }
    }

    private static float[] ToStereo(Take take, int layer) =>
        [.. take.Layers[layer].SelectMany(sample => take.Channels == 2 ? [sample / 32767f] : new[] { sample / 32767f, sample / 32767f })];

    /// <summary>How loud one end of the spectrum is beside the whole, in decibels.</summary>
    private static double Share(float[] mono, FilterType type, double hertz)
    {
        float[] part = [.. mono, .. new float[SoundFormat.Rate / 10]];
        Shaping.Filter(part, [new Filter { Type = type, Freq = hertz, Q = 0.54 }, new Filter { Type = type, Freq = hertz, Q = 1.3 }]);
        return 10 * Math.Log10(part.Sum(sample => (double)sample * sample) / mono.Sum(sample => (double)sample * sample));
    }
}
