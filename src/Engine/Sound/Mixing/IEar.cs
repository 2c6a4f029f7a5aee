namespace Engine.Sound.Mixing;

/// <summary>Takes the place of the sound device for tools that measure. It mixes the voices itself, and so hears each of them alone.</summary>
internal interface IEar
{
    /// <summary>Adds the voice to the buffer, as <see cref="Voice.Mix"/> does.</summary>
    void Mix(Voice voice, Span<float> stereo, float volume);

    /// <summary>A buffer is finished, as the device would get it.</summary>
    void Take(ReadOnlySpan<float> stereo);
}
