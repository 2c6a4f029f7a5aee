using Engine.Sound.Recipes;
using Engine.Sound.Rendering;

namespace Engine.Sound.Mixing;

/// <summary>
/// One clip that plays. The main thread starts it and sets its volume; the mixer moves it on. Volumes change smoothly within one buffer, so
/// that nothing clicks.
/// </summary>
internal sealed class Voice
{
    /// <summary>An effect that is not rendered within this time is dropped: no sound is better than a late one.</summary>
    private const int LongestWait = SoundFormat.Rate / 4;

    /// <summary>A voice that begins within a section of its clip gets louder over half a second.</summary>
    private const float RiseStep = 2f / SoundFormat.Rate;

    private readonly List<LayerLevel> layers = [];
    private Take? take;
    private int waited;
    private Voice? next;          // plays before this one ends
    private int nextSerial;
    private float end, endStep;   // the volume while the voice fades out; its change for each sample
    private volatile bool isEnding;
    private float share;          // how much of its volume is left beside equal sounds

    private struct LayerLevel
    {
        public float Level, Target, Step;       // Step: the change for each sample
        public float Left, Right;               // the volumes at the end of the last buffer
    }

    /// <summary>Changes each time this object is used for another clip, so that whoever holds it from an earlier use can tell that this is over.</summary>
    public int Serial { get; private set; }

    public SoundClip? Clip { get; private set; }

    public int TakeNumber { get; private set; }

    public SoundBus Bus { get; private set; } = null!;

    /// <summary>In samples; negative while the voice has still to begin.</summary>
    public int Position { get; private set; }

    public float Left { get; set; }

    public float Right { get; set; }

    /// <summary>
    /// The importance of the voice: 0 for warnings, 1 for effects, 2 for music. Those with a higher number get softer while more important ones play.
    /// </summary>
    public int Rank => Clip!.IsInFront ? 0 : Bus.GivesWay ? 2 : 1;

    /// <summary>Whether the volume depends on the place in the world that the sound comes from.</summary>
    public bool IsPlaced { get; private set; }

    public bool IsPlaying => Clip != null && !isEnding;

    /// <summary>Whether the voice is over, so that the mixer may use it for another clip.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Begins to play a clip at the given sample. With a negative position the voice waits first.</summary>
    public void Start(SoundClip clip, int number, SoundBus bus, float left, float right, bool isPlaced, int position, float share)
    {
        Serial++;
        (Clip, TakeNumber, Bus, Left, Right, IsPlaced) = (clip, number, bus, left, right, isPlaced);
        (take, Position, waited, isEnding, HasEnded) = (null, position, 0, false, false);
        (next, end, endStep, this.share) = (null, 1, 1, share);
        layers.Clear();
        var isWhole = position <= 0 || clip.SectionAt(position) == position;   // a section needs its first beat
        for (var i = 0; i < Math.Max(clip.Layers.Count, 1); i++)
            layers.Add(new LayerLevel { Level = i == 0 && isWhole ? 1 : 0, Target = i == 0 ? 1 : 0, Step = RiseStep, Left = position <= 0 ? float.NaN : 0 });
    }

    /// <summary>Fades out, over one buffer at least.</summary>
    public void Stop(float seconds = 0)
    {
        endStep = 1 / Math.Max(seconds * SoundFormat.Rate, 1);
        isEnding = true;
    }

    /// <summary>Plays on until the other voice can be heard, then fades out.</summary>
    public void GiveWayTo(Voice other, float seconds)
    {
        (next, nextSerial, endStep) = (other, other.Serial, 1 / Math.Max(seconds * SoundFormat.Rate, 1));
        isEnding = true;
    }

    /// <summary>Fades one layer of a tune. The caller must hold the mixer's lock.</summary>
    public void FadeLayer(int index, float level, float seconds)
    {
        var layer = layers[index];
        layer.Target = level;
        layer.Step = Math.Abs(level - layer.Level) / Math.Max(seconds * SoundFormat.Rate, 1);
        layers[index] = layer;
    }

    public void Clear() => (Clip, take, next) = (null, null, null);

    /// <summary>Moves on without computing samples.</summary>
    public void Skip(int count)
    {
        var clip = Clip!;
        Position = (int)Math.Min((long)Position + count, int.MaxValue);   // a loop can play on for days
        HasEnded = isEnding || clip.Takes is { Length: 0 }
            || (!clip.Loops && Position >= (clip.Takes?[TakeNumber].Length ?? clip.LongestLength));
    }

    /// <summary>Adds the samples of this voice to the buffer.</summary>
    /// <param name="stereo">samples with left and right alternating</param>
    /// <param name="volume">multiplied with that of the voice's bus</param>
    public void Mix(Span<float> stereo, float volume)
    {
        if (take == null)
            Begin(stereo.Length / 2);
        if (take == null)
            return;
        if (isEnding && !IsNextExpected())
            end = Math.Max(0, end - endStep * stereo.Length / 2);
        var (start, goesOn) = (Position, end > 0);
        for (var i = 0; i < layers.Count; i++)
            goesOn &= MixLayer(i, take, start, Clip!.Loops, volume, stereo);
        HasEnded = !goesOn;
    }

    private void Begin(int count)
    {
        var takes = Clip!.Takes;   // read once, because another thread may set it at any moment
        if (isEnding)
            HasEnded = !IsNextExpected();   // stopped before it was heard, but kept until the next voice plays, as an older one may wait for it
        else if (Position < 0)
            Position = Math.Min(Position + count, 0);
        else if (takes == null || (takes.Length > 0 && !takes[TakeNumber].IsReadyAt(Position)))
            HasEnded = (waited += count) >= LongestWait && !Clip.IsTune;
        else if (takes.Length == 0)
            HasEnded = true;
        else
            take = takes[TakeNumber];
    }

    private bool IsNextExpected() => next is { take: null, Clip: not null } && next.Serial == nextSerial;

    private bool MixLayer(int index, Take take, int start, bool loops, float volume, Span<float> stereo)
    {
        var layer = layers[index];
        var count = stereo.Length / 2;
        var change = layer.Target - layer.Level;
        layer.Level = Math.Abs(change) <= layer.Step * count ? layer.Target : layer.Level + Math.Sign(change) * layer.Step * count;
        var factor = end * layer.Level * volume * share * Bus.Factor / 32767;
        var (left, right) = (Left * factor, Right * factor);
        if (float.IsNaN(layer.Left))
            (layer.Left, layer.Right) = (left, right);
        var isHeard = left != 0 || right != 0 || layer.Left != 0 || layer.Right != 0;
        var (leftStep, rightStep) = ((left - layer.Left) / count, (right - layer.Right) / count);

        Position = start;
        while (stereo.Length > 0)
        {
            if (Position >= take.Length)
            {
                if (!loops || take.Length == 0)
                    return false;
                Position = 0;
            }
            var piece = Math.Min(stereo.Length / 2, take.Length - Position);
            if (isHeard)
            {
                var samples = take.Layers[index].AsSpan(Position * take.Channels, piece * take.Channels);
                Add(stereo[..(piece * 2)], samples, take.Channels, ref layer.Left, ref layer.Right, leftStep, rightStep);
            }
            Position += piece;
            stereo = stereo[(piece * 2)..];
        }
        (layer.Left, layer.Right) = (left, right);
        layers[index] = layer;
        return true;
    }

    private static void Add(Span<float> stereo, ReadOnlySpan<short> samples, int channels, ref float left, ref float right, float leftStep, float rightStep)
    {
        var (l, r, from, second) = (left, right, 0, channels - 1);
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            stereo[i] += samples[from] * l;
            stereo[i + 1] += samples[from + second] * r;
            from += channels;
            l += leftStep;
            r += rightStep;
        }
        (left, right) = (l, r);
    }
}
