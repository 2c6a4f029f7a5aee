namespace ListenProgram;

/// <summary>The highest point of the wave, which mostly lies between two samples: looked for at every quarter of their distance.</summary>
internal sealed class TruePeak
{
    private const int Parts = 4;
    private const int Taps = 24;   // samples that tell how the wave goes between the two in their middle

    private static readonly float[][] parts = [.. Enumerable.Range(0, Parts).Select(part => Weights((double)part / Parts))];

    private readonly float[][] sides = [new float[Taps], new float[Taps]];   // where the last piece ended

    /// <summary>1 is full scale.</summary>
    public float Highest { get; private set; }

    public void Add(ReadOnlySpan<float> stereo)
    {
        for (var side = 0; side < sides.Length; side++)
        {
            var samples = new float[Taps + (stereo.Length / 2)];
            sides[side].CopyTo(samples, 0);
            for (var i = Taps; i < samples.Length; i++)
                samples[i] = stereo[((i - Taps) * 2) + side];
            for (var i = 1; i + Taps <= samples.Length; i++)
            {
                foreach (var weights in parts)
                    Highest = Math.Max(Highest, Math.Abs(Sum(samples.AsSpan(i, Taps), weights)));
            }
            sides[side] = samples[^Taps..];
        }
    }

    private static float Sum(ReadOnlySpan<float> samples, ReadOnlySpan<float> weights)
    {
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++)
            sum += samples[i] * weights[i];
        return sum;
    }

    // The one wave through a single sample that has no pitch above half the rate, cut off softly on both sides.
    private static float[] Weights(double part) => [.. Enumerable.Range(0, Taps).Select(i =>
    {
        var distance = i - (Taps / 2) + 1 - part;
        var wave = distance == 0 ? 1 : Math.Sin(Math.PI * distance) / (Math.PI * distance);
        return (float)(wave * Math.Pow(Math.Cos(Math.PI * distance / (Taps + 1)), 2));
    })];
}
