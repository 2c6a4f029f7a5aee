using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Finished 16-bit samples. An effect is mono; a tune has stereo samples for each layer, all of the same length.</summary>
internal sealed class Take
{
    public Take(short[][] layers, int channels)
    {
        Layers = layers;
        Channels = channels;
        Length = layers[0].Length / channels;
    }

    public short[][] Layers { get; }
    public int Channels { get; }

    /// <summary>The number of samples for each side.</summary>
    public int Length { get; }

    /// <summary>Pinned, because samples are kept for long and need not be moved by the garbage collector.</summary>
    public static short[] Allocate(int length) => GC.AllocateUninitializedArray<short>(length, pinned: true);

    public static Take Mono(Samples x)
    {
        var samples = Allocate(x.Length);
        Write(x.Span, samples, 0, 1);
        return new Take([samples], 1);
    }

    public static Take Stereo(IEnumerable<(Samples Left, Samples Right)> layers) => new([.. layers.Select(sides =>
    {
        var samples = Allocate(sides.Left.Length * 2);
        Write(sides.Left.Span, samples, 0, 2);
        Write(sides.Right.Span, samples, 1, 2);
        return samples;
    })], 2);

    private static void Write(ReadOnlySpan<float> x, short[] samples, int first, int step)
    {
        for (var i = 0; i < x.Length; i++)
        {
            if (!float.IsFinite(x[i]))
                throw new FormatException($"at {(double)i / SoundFormat.Rate:0.000} s the sound has no value: a pitch, q or gain is out of range");
            samples[first + i * step] = (short)Math.Clamp(Math.Round(x[i] * 32767.0), -32767, 32767);
        }
    }
}
