using System.Globalization;
using Engine.Sound;
using Engine.Sound.Mixing;
using Engine.Sound.Recipes;

namespace ListenProgram;

/// <summary>
/// Records the sound of a game without a window, in step with its clock: FILE.wav, with a list of all plays in FILE.plays.tsv and the
/// loudness of each sound and bus in every tenth of a second in FILE.levels.tsv.
/// </summary>
public sealed class Recorder : IEar, IDisposable
{
    private readonly SoundSystem sound;
    private readonly string path;
    private readonly WaveWriter wave;
    private readonly TextWriter plays;
    private readonly Dictionary<string, Track> tracks = [];
    private readonly Dictionary<Voice, int> known = [];   // the serial number of the last play that was written of each voice
    private float[] alone = [];
    private long length;   // the number of samples of each side

    /// <summary>The sum of all voices of one sound or bus.</summary>
    private sealed record Track(Loudness Loudness, float[] Buffer);

    public Recorder(SoundSystem sound, string path)
    {
        (this.sound, this.path) = (sound, path);
        wave = new WaveWriter(path);
        plays = File.CreateText(Recording.PlaysOf(path));
        plays.WriteLine("second\tsound\ttake\tbus\tleft\tright\tplaced");
        sound.SetEar(this);
    }

    void IEar.Mix(Voice voice, Span<float> stereo, float volume)
    {
        if (known.GetValueOrDefault(voice) != voice.Serial && voice.IsPlaying)   // a voice that was stopped before it began is left out
        {
            known[voice] = voice.Serial;
            WritePlay(voice);
        }
        if (alone.Length != stereo.Length)
            alone = new float[stereo.Length];
        Array.Clear(alone);
        var (clip, bus) = (TrackOf(voice.Clip!.Name), TrackOf(voice.Bus.Name));
        voice.Mix(alone, volume);
        for (var i = 0; i < alone.Length; i++)
        {
            stereo[i] += alone[i];
            clip.Buffer[i] += alone[i] * Mixer.Headroom;
            bus.Buffer[i] += alone[i] * Mixer.Headroom;
        }
    }

    void IEar.Take(ReadOnlySpan<float> stereo)
    {
        wave.Write(stereo);
        foreach (var (loudness, buffer) in tracks.Values)
        {
            loudness.Add(buffer);
            Array.Clear(buffer);
        }
        length += stereo.Length / 2;
    }

    public void Dispose()
    {
        sound.SetEar(null);
        wave.Dispose();
        plays.Dispose();
        using var levels = File.CreateText(Recording.LevelsOf(path));
        levels.WriteLine("name\tsecond\tlufs");
        foreach (var (name, track) in tracks)
        {
            for (var i = 0; i < track.Loudness.Tenths.Count; i++)
            {
                if (Loudness.ToLufs(track.Loudness.Tenths[i]) is > Loudness.Silence and var level)
                    levels.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{i / 10.0:0.0}\t{level:0.00}"));
            }
        }
    }

    private void WritePlay(Voice voice)
    {
        var (second, volume) = ((double)length / SoundFormat.Rate, voice.Bus.Factor);
        plays.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{second:0.000}\t{voice.Clip!.Name}\t{voice.TakeNumber}\t{voice.Bus.Name}\t{voice.Left * volume:0.###}\t{voice.Right * volume:0.###}\t{(voice.IsPlaced ? "placed" : "")}"));
    }

    private Track TrackOf(string name)
    {
        if (tracks.TryGetValue(name, out var track))
            return track;
        track = new Track(new Loudness(SoundFormat.Rate), new float[2 * SoundDevice.BufferLength]);
        track.Loudness.Skip(length);
        return tracks[name] = track;
    }
}
