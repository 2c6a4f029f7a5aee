namespace Engine.Sound.Mixing;

/// <summary>All voices that sound now. The sound device asks it for samples from a thread of its own; without a device the clock moves it.</summary>
internal sealed class Mixer
{
    /// <summary>Many sounds at once add up.</summary>
    public const float Headroom = 0.75f;

    /// <summary>From here on loud moments are rounded off instead of cut.</summary>
    private const float Knee = 0.6f;

    /// <summary>What gives way falls to this beside sounds as loud as <see cref="Loud"/>, and takes so many seconds to come back.</summary>
    private const float Least = 0.5f;
    private const float Loud = 0.12f;
    private const float FallSeconds = 0.02f;
    private const float RiseSeconds = 0.35f;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];   // the oldest first
    private readonly Stack<Voice> spare = [];

    private float[] behind = [];   // what gives way
    private float way = 1;

    public int VoiceCount => voices.Count;

    public Voice Play(SoundClip clip, int take, SoundBus bus, float left, float right, int mostVoices)
    {
        lock (gate)
        {
            MakeRoom(clip, mostVoices);
            var voice = spare.Count > 0 ? spare.Pop() : new Voice();
            voice.Start(clip, take, bus, left, right);
            voices.Add(voice);
            return voice;
        }
    }

    public void FadeLayer(Voice voice, int index, float level, float seconds)
    {
        lock (gate)
            voice.FadeLayer(index, level, seconds);
    }

    /// <summary>Fills a buffer in which left and right take turns.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        if (behind.Length < stereo.Length)
            behind = new float[stereo.Length];
        var back = behind.AsSpan(0, stereo.Length);
        back.Clear();
        lock (gate)
        {
            var kept = 0;
            for (var i = 0; i < voices.Count; i++)
                Keep(voices[i], voices[i].Mix(voices[i].Bus.GivesWay ? back : stereo), ref kept);
            voices.RemoveRange(kept, voices.Count - kept);
        }
        var step = (NextWay(stereo) - way) / stereo.Length;
        for (var i = 0; i < stereo.Length; i++)
        {
            way += step;
            stereo[i] = Round((stereo[i] + back[i] * way) * Headroom);
        }
    }

    private float NextWay(ReadOnlySpan<float> front)
    {
        var power = 0f;
        foreach (var sample in front)
            power += sample * sample;
        var target = 1 - (1 - Least) * Math.Min(1, MathF.Sqrt(power / front.Length) / Loud);
        var seconds = front.Length / 2f / Recipes.SoundFormat.Rate;
        return way + (target - way) * Math.Min(1, seconds / (target < way ? FallSeconds : RiseSeconds));
    }

    private static float Round(float sample)
    {
        var over = Math.Abs(sample) - Knee;
        return over <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)), sample);
    }

    /// <summary>Lets time pass where nobody listens.</summary>
    public void Skip(int count)
    {
        lock (gate)
        {
            var kept = 0;
            for (var i = 0; i < voices.Count; i++)
                Keep(voices[i], voices[i].Skip(count), ref kept);
            voices.RemoveRange(kept, voices.Count - kept);
        }
    }

    private void Keep(Voice voice, bool goesOn, ref int kept)
    {
        if (goesOn)
        {
            voices[kept++] = voice;
            return;
        }
        voice.Clear();
        spare.Push(voice);
    }

    private void MakeRoom(SoundClip clip, int mostVoices)
    {
        var (playing, oldest) = (0, (Voice?)null);
        foreach (var voice in voices)
        {
            if (voice.Clip != clip || !voice.IsPlaying)
                continue;
            oldest ??= voice;
            playing++;
        }
        if (playing >= mostVoices)
            oldest?.Stop();
    }
}
