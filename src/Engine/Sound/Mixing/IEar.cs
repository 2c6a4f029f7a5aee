namespace Engine.Sound.Mixing;

/// <summary>Replaces the sound device for tools that measure. It mixes the voices itself, so it can hear each of them alone.</summary>
internal interface IEar
{
    /// <summary>Adds a voice to the buffer, like <see cref="Voice.Mix"/>.</summary>
    void Mix(Voice voice, Span<float> stereo, float volume);

    /// <summary>Gets each finished buffer, as the sound device would.</summary>
    void Take(ReadOnlySpan<float> stereo);
}
