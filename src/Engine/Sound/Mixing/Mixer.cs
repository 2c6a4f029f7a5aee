namespace Engine.Sound.Mixing;

/// <summary>All voices that sound now. The sound device asks it for samples from a thread of its own; without a device the clock moves it.</summary>
internal sealed class Mixer
{
    /// <summary>Many sounds at once add up.</summary>
    private const float Headroom = 0.5f;

    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];   // the oldest first
    private readonly Stack<Voice> spare = [];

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
        lock (gate)
        {
            var kept = 0;
            for (var i = 0; i < voices.Count; i++)
                Keep(voices[i], voices[i].Mix(stereo), ref kept);
            voices.RemoveRange(kept, voices.Count - kept);
        }
        foreach (ref var sample in stereo)
            sample = Math.Clamp(sample * Headroom, -1, 1);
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
