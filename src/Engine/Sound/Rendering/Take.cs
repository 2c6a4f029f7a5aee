using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>
/// One version of a sound, as 16-bit samples. An effect is mono; a tune has stereo samples for each layer, all of the same length, and may play while it is
/// still being rendered.
/// </summary>
internal sealed class Take
{
    private volatile int ready;

    /// <summary>Creates a take from samples that are already rendered. Keeps the arrays without copying them.</summary>
    public Take(short[][] layers, int channels)
    {
        Layers = layers;
        Channels = channels;
        ready = Length = layers[0].Length / channels;
    }

    /// <summary>Begins with silence, to be filled while it plays.</summary>
    public Take(int layers, int length)
        : this([.. Enumerable.Range(0, layers).Select(_ => GC.AllocateArray<short>(length * 2, pinned: true))], 2) => ready = 0;

    public short[][] Layers { get; }
    public int Channels { get; }

    /// <summary>The number of samples for each side.</summary>
    public int Length { get; }

    public static Take Mono(Samples x)
    {
        var samples = GC.AllocateArray<short>(x.Length, pinned: true);
        Add(x.Span, samples, 0, 1);
        return new Take([samples], 1);
    }

    public bool IsReadyAt(int position) => position < ready || ready == Length;

    /// <summary>Tells that everything before this position can be played.</summary>
    public void SetReady(int position) => ready = position;

    /// <summary>Adds samples to a layer from this position on. What would lie past the end is added to the beginning.</summary>
    public void Add(int layer, int position, Samples left, Samples right)
    {
        Add(left.Span, Layers[layer], position * 2, 2);
        Add(right.Span, Layers[layer], position * 2 + 1, 2);
    }

    private static void Add(ReadOnlySpan<float> x, short[] samples, int first, int step)
    {
        for (var i = 0; i < x.Length; i++)
        {
            var place = (first + i * step) % samples.Length;
            if (!float.IsFinite(x[i]))
                throw new FormatException($"at {(double)(place / step) / SoundFormat.Rate:0.000} s the sound has no value: a pitch, q or gain is out of range");
            samples[place] = (short)Math.Clamp(samples[place] + Math.Round(x[i] * 32767.0), -32767, 32767);
        }
    }
}
