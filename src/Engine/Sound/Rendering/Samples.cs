using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Sound.Rendering;

/// <summary>
/// The samples of a sound that is being rendered. They grow when something is mixed in past their end. Rendering a tune takes hundreds of
/// megabytes for a second: they are allocated outside the garbage collector, which would otherwise collect while a frame waits.
/// </summary>
internal sealed unsafe class Samples : IDisposable
{
    private float* values;
    private int room;

    public Samples(int length = 0) => Resize(length);

    ~Samples() => NativeMemory.Free(values);

    public int Length { get; private set; }

    /// <summary>Valid until the samples grow or are disposed.</summary>
    public Span<float> Span => new(values, Length);

    /// <summary>Changes the length, by cutting samples off or adding silence.</summary>
    public void Resize(int length)
    {
        if (length > room)
        {
            room = Math.Max(length, room * 3 / 2);
            var longer = (float*)NativeMemory.AllocZeroed((nuint)room, sizeof(float));
            Span.CopyTo(new Span<float>(longer, room));
            NativeMemory.Free(values);
            values = longer;
        }
        if (length < Length)
            Span[length..].Clear();
        Length = length;
    }

    public void Dispose()
    {
        NativeMemory.Free(values);
        values = null;
        (room, Length) = (0, 0);
        GC.SuppressFinalize(this);
    }

    public void Mix(ReadOnlySpan<float> x, int start, double gain = 1)
    {
        if (Length < start + x.Length)
            Resize(start + x.Length);
        Add(Span.Slice(start, x.Length), x, (float)gain);
    }

    public void Scale(double factor)
    {
        foreach (ref var sample in Span)
            sample *= (float)factor;
    }

    /// <summary>Adds what rings on past the end of a loop to its start.</summary>
    public void Fold(int length)
    {
        for (var start = length; start < Length; start += length)
            Add(Span[..Math.Min(length, Length - start)], Span.Slice(start, Math.Min(length, Length - start)), 1);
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
