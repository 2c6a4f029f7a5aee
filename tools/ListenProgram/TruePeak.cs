namespace ListenProgram;

/// <summary>Finds the highest point of a wave. It mostly lies between two samples, so three points between them are computed too.</summary>
internal sealed class TruePeak
{
    private const int Parts = 4;
    private const int Taps = 24;   // samples from which the points between the middle two are computed

    private static readonly float[][] parts = [.. Enumerable.Range(0, Parts).Select(part => Weights((double)part / Parts))];

    private readonly float[][] sides = [new float[Taps], new float[Taps]];   // the end of the last piece

    /// <summary>The highest point so far; 1 is full scale.</summary>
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

    // The weights of the samples for one point between two of them: a sinc function with soft ends.
    private static float[] Weights(double part) => [.. Enumerable.Range(0, Taps).Select(i =>
    {
        var distance = i - (Taps / 2) + 1 - part;
        var wave = distance == 0 ? 1 : Math.Sin(Math.PI * distance) / (Math.PI * distance);
        return (float)(wave * Math.Pow(Math.Cos(Math.PI * distance / (Taps + 1)), 2));
    })];
}
