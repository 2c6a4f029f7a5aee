using Engine.Sound.Mixing;

namespace Engine.Sound;

/// <summary>One play of a clip, which can be asked about and changed while it lasts. After its end all methods do nothing.</summary>
public readonly struct SoundPlay
{
    private readonly Mixer? mixer;
    private readonly Voice? voice;
    private readonly int serial;

    internal SoundPlay(Mixer mixer, Voice voice) => (this.mixer, this.voice, serial) = (mixer, voice, voice.Serial);

    public bool IsPlaying => voice != null && voice.Serial == serial && voice.IsPlaying;

    /// <summary>The sample of the clip that plays now; 0 when the clip has still to begin or has ended.</summary>
    internal int Position => IsPlaying ? Math.Max(voice!.Position, 0) : 0;

    public void Stop(float fadeSeconds = 0)
    {
        if (IsPlaying)
            voice!.Stop(fadeSeconds);
    }

    /// <summary>Plays on until the next sound can be heard, then fades out.</summary>
    public void GiveWayTo(SoundPlay next, float seconds)
    {
        if (!next.IsPlaying)
            Stop();
        else if (IsPlaying)
            voice!.GiveWayTo(next.voice!, seconds);
    }

    /// <summary>Sets the volume of both sides, from 0 to 1.</summary>
    public void SetVolume(float left, float right)
    {
        if (IsPlaying)
            (voice!.Left, voice.Right) = (left, right);
    }

    /// <summary>Fades a layer of a tune to another volume; ignored when the tune has no such layer.</summary>
    public void FadeLayer(string layer, float level, float seconds = 0.5f)
    {
        if (!IsPlaying || voice!.Clip is not { } clip)
            return;
        for (var i = 0; i < clip.Layers.Count; i++)
        {
            if (clip.Layers[i] == layer)
                mixer!.FadeLayer(voice, i, level, seconds);
        }
    }
}
