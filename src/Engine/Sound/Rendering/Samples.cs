using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Sound.Rendering;

/// <summary>A sound in the making. It grows when something is mixed in past its end.</summary>
internal sealed class Samples(int length = 0)
{
    private float[] values = new float[length];

    public int Length { get; private set; } = length;

    public Span<float> Span => values.AsSpan(0, Length);

    /// <summary>Longer with silence, or cut.</summary>
    public void Resize(int length)
    {
        if (length > values.Length)
            Array.Resize(ref values, Math.Max(length, values.Length * 3 / 2));
        if (length < Length)
            values.AsSpan(length, Length - length).Clear();
        Length = length;
    }

    public void Mix(ReadOnlySpan<float> x, int start, double gain = 1)
    {
        if (Length < start + x.Length)
            Resize(start + x.Length);
        Add(values.AsSpan(start, x.Length), x, (float)gain);
    }

    public void Scale(double factor)
    {
        foreach (ref var sample in Span)
            sample *= (float)factor;
    }

    /// <summary>What rings on past the end of a loop sounds at its start.</summary>
    public void Fold(int length)
    {
        for (var start = length; start < Length; start += length)
            Add(values.AsSpan(0, Math.Min(length, Length - start)), values.AsSpan(start, Math.Min(length, Length - start)), 1);
        Resize(length);
    }

    /// <summary>target += gain · x</summary>
    public static void Add(Span<float> target, ReadOnlySpan<float> x, float gain)
    {
        var wideTarget = MemoryMarshal.Cast<float, Vector<float>>(target);
        var wide = MemoryMarshal.Cast<float, Vector<float>>(x);
        for (var i = 0; i < wideTarget.Length; i++)
            wideTarget[i] += wide[i] * gain;
        for (var i = wideTarget.Length * Vector<float>.Count; i < target.Length; i++)
            target[i] += x[i] * gain;
    }
}
