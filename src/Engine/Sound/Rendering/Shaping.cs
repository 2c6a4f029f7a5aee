using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Effects that change the tone of a wave: distortion, bit reduction, filters.</summary>
internal static class Shaping
{
    public static void Drive(Span<float> x, double amount)
    {
        var scale = 1 / Math.Tanh(amount);
        foreach (ref var sample in x)
            sample = (float)(Math.Tanh(amount * sample) * scale);
    }

    /// <summary>Gives the wave fewer steps of volume and a lower sample rate.</summary>
    public static void Crush(Span<float> x, Crush crush)
    {
        var levels = Math.Pow(2, crush.Bits - 1);
        double held = 0, clock = 1;
        foreach (ref var sample in x)
        {
            if (clock >= 1)
            {
                clock--;
                held = Math.Floor(sample * levels + 0.5) / levels;
            }
            clock += crush.Rate / SoundFormat.Rate;
            sample = (float)held;
        }
    }

    /// <summary>
    /// Applies the filters in order. <paramref name="semitones"/> is the played note, which some filters follow; <paramref name="shift"/> moves all of them.
    /// </summary>
    public static void Filter(Span<float> x, Filter[] filters, double semitones = 0, double shift = 0)
    {
        foreach (var filter in filters)
        {
            var frequencies = new double[x.Length / SoundFormat.Block + 1];
            filter.Freq.Read(frequencies, glide: true);
            Filter(x, filter, frequencies, Pitch.Ratio(filter.Follow * semitones + shift));
        }
    }

    private static void Filter(Span<float> x, Filter filter, ReadOnlySpan<double> frequencies, double factor)
    {
        var k = 1 / filter.Q;
        // Each type of filter is a weighted sum of the input, the band and the low part.
        var (ofInput, ofBand, ofLow) = filter.Type switch
        {
            FilterType.Low => (0.0, 0.0, 1.0),
            FilterType.Band => (0.0, k, 0.0),
            _ => (1.0, -k, -1.0),
        };
        double s1 = 0, s2 = 0, a1 = 0, a2 = 0, a3 = 0, before = double.NaN;
        for (var start = 0; start < x.Length; start += SoundFormat.Block)
        {
            var frequency = frequencies[start / SoundFormat.Block];
            if (frequency != before)
            {
                var g = Math.Tan(Math.PI * Math.Clamp(frequency * factor, 20, 18000) / SoundFormat.Rate);
                a1 = 1 / (1 + g * (g + k));
                a2 = g * a1;
                a3 = g * a2;
                before = frequency;
            }
            foreach (ref var sample in x.Slice(start, Math.Min(SoundFormat.Block, x.Length - start)))
            {
                double value = sample;
                var v = value - s2;
                var band = a1 * s1 + a2 * v;
                var low = s2 + a2 * s1 + a3 * v;
                s1 = band + band - s1;
                s2 = low + low - s2;
                sample = (float)(ofInput * value + ofBand * band + ofLow * low);
            }
        }
    }
}
