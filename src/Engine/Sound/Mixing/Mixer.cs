namespace Engine.Sound.Mixing;

/// <summary>Mixes all voices that play now. The sound device asks for samples from a thread of its own; without a device the game's clock does.</summary>
internal sealed class Mixer
{
    /// <summary>The volume of the whole mix, lower than 1 because many sounds at once add up.</summary>
    public const float Headroom = 0.84f;

    /// <summary>Above this level loud moments are rounded off instead of cut.</summary>
    public const float Knee = 0.6f;

    /// <summary>The loudest sample. It is below 1, because the wave between two samples can be a little higher.</summary>
    private const float Ceiling = 0.9f;

    /// <summary>
    /// The lowest volume of effects beside a warning as loud as <see cref="Loud"/>, and of music beside all other sounds. Afterwards they
    /// take some seconds to come back.
    /// </summary>
    private const float LeastEffects = 0.6f;
    private const float LeastMusic = 0.5f;
    private const float Loud = 0.12f;
    private const float FallSeconds = 0.02f;
    private const float RiseSeconds = 0.35f;

    /// <summary>The samples by which equal sounds are kept apart that are played at the same moment: together they would be one sound, many times as loud.</summary>
    private const int Apart = Recipes.SoundFormat.Rate / 40;

    /// <summary>Equal sounds that began within this time share their volume, so that many of them are hardly louder than one.</summary>
    private const int Crowd = Recipes.SoundFormat.Rate / 5;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];   // the oldest one first
    private readonly Stack<Voice> spare = [];

    private float effects = 1, music = 1;   // the current volume of effects and of music, lowered while more important sounds play
    private SoundBus? faded;   // the bus that plays alone, once all others have faded out; they stand still meanwhile

    /// <summary>The tool that listens instead of a sound device; null while the game is played.</summary>
    public IEar? Ear { get; set; }

    /// <summary>The only bus that plays; null for all.</summary>
    public SoundBus? Solo { get; set; }

    public int VoiceCount => voices.Count;

    public IEnumerable<SoundClip> Clips => voices.Select(voice => voice.Clip!);

    public Voice Play(SoundClip clip, int take, SoundBus bus, float left, float right, int mostVoices, bool isPlaced = false, int position = 0)
    {
        lock (gate)
        {
            MakeRoom(clip, mostVoices);
            var (delay, crowd) = left + right > 0 ? FindEqual(clip) : (0, 0);
            var voice = spare.Count > 0 ? spare.Pop() : new Voice();
            voice.Start(clip, take, bus, left, right, isPlaced, position - delay, 1 / MathF.Sqrt(1 + crowd));
            voices.Add(voice);
            return voice;
        }
    }

    public void FadeLayer(Voice voice, int index, float level, float seconds)
    {
        lock (gate)
            voice.FadeLayer(index, level, seconds);
    }

    /// <summary>Fills a buffer of stereo samples, with left and right alternating.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            var solo = Solo;
            Mix(stereo, solo, rank: 0, 1);
            effects = GiveWay(effects, LeastEffects, stereo);
            Mix(stereo, solo, rank: 1, effects);
            music = GiveWay(music, LeastMusic, stereo);
            Mix(stereo, solo, rank: 2, music);
            faded = solo;
            RemoveEnded();
        }
        foreach (ref var sample in stereo)
            sample = Round(sample * Headroom);
    }

    /// <summary>Moves all voices on without computing samples, when no device or tool listens.</summary>
    public void Skip(int count)
    {
        lock (gate)
        {
            foreach (var voice in voices)
            {
                if (Solo == null || voice.Bus == Solo)
                    voice.Skip(count);
            }
            RemoveEnded();
        }
    }

    private void Mix(Span<float> stereo, SoundBus? solo, int rank, float volume)
    {
        foreach (var voice in voices)
        {
            var isHeard = solo == null || voice.Bus == solo;
            if (voice.Rank != rank || (!isHeard && faded == solo))
                continue;
            if (Ear == null)
                voice.Mix(stereo, isHeard ? volume : 0);
            else
                Ear.Mix(voice, stereo, isHeard ? volume : 0);
        }
    }

    private static float GiveWay(float now, float least, ReadOnlySpan<float> front)
    {
        var power = 0f;
        foreach (var sample in front)
            power += sample * sample;
        var target = 1 - (1 - least) * Math.Min(1, MathF.Sqrt(power / front.Length) / Loud);
        var seconds = front.Length / 2f / Recipes.SoundFormat.Rate;
        return now + (target - now) * Math.Min(1, seconds / (target < now ? FallSeconds : RiseSeconds));
    }

    private static float Round(float sample)
    {
        var over = Math.Abs(sample) - Knee;
        return over <= 0 ? sample : MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh(over / (Ceiling - Knee)), sample);
    }

    private void RemoveEnded()
    {
        var kept = 0;
        for (var i = 0; i < voices.Count; i++)
        {
            var voice = voices[i];
            if (!voice.HasEnded)
            {
                voices[kept++] = voice;
                continue;
            }
            voice.Clear();
            spare.Push(voice);
        }
        voices.RemoveRange(kept, voices.Count - kept);
    }

    private (int Delay, int Count) FindEqual(SoundClip clip)
    {
        var (delay, count) = (0, 0);
        foreach (var voice in voices)
        {
            if (voice.Clip != clip || !voice.IsPlaying || voice.Left + voice.Right == 0 || voice.Position >= Crowd)
                continue;
            delay = Math.Max(delay, Apart - voice.Position);
            count++;
        }
        return (delay, count);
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
