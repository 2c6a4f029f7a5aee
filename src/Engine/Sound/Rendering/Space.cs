using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Echoes and reverberation.</summary>
internal static class Space
{
    private static readonly double[] echoes = [0.0253, 0.0269, 0.0290, 0.0307, 0.0322, 0.0338, 0.0353, 0.0367];
    private static readonly double[] blurs = [0.0126, 0.0100, 0.0077, 0.0051];
    private static readonly Filter[] walls = [new() { Type = FilterType.Low, Freq = 4500 }];

    /// <summary>Repeats the sound until it is 60 dB softer.</summary>
    public static void AddEcho(Samples x, Echo echo, double seconds)
    {
        var delay = SoundFormat.Samples(seconds);
        if (delay == 0)
            return;
        using var wet = new Samples(x.Length + EchoTail(echo, seconds));
        x.Span.CopyTo(wet.Span[delay..]);
        Repeat(wet.Span, delay, echo.Feedback);
        x.Mix(wet.Span, 0, Pitch.Factor(echo.Gain));
    }

    public static int EchoTail(Echo echo, double seconds) => echo.Feedback < 1
        ? SoundFormat.Samples(seconds) * (2 + (int)Math.Ceiling(-3 / Math.Log10(Math.Max(echo.Feedback, 0.001))))
        : throw new FormatException("the feedback of an echo is below 1, or it never ends");

    /// <summary>Prepares a sound for <see cref="Answer"/>: filters it as walls would, and adds silence for the reverberation to ring in.</summary>
    public static Samples Enter(ReadOnlySpan<float> x, double length)
    {
        var heard = new Samples(x.Length + SoundFormat.Samples(length));
        x.CopyTo(heard.Span);
        Shaping.Filter(heard.Span[..x.Length], walls);
        return heard;
    }

    /// <summary>Returns the reverberation without the sound itself: eight echoes side by side, blurred by four all-pass filters.</summary>
    public static Samples Answer(Samples heard, double length, double size, double late = 0)
    {
        var (total, one) = (new Samples(heard.Length), new Samples(heard.Length));
        foreach (var seconds in echoes)
        {
            var delay = SoundFormat.Samples(seconds * size + late);
            if (delay >= heard.Length)
                continue;
            one.Span[..delay].Clear();
            heard.Span[..^delay].CopyTo(one.Span[delay..]);
            Repeat(one.Span, delay, Math.Pow(10, -3.0 * delay / (SoundFormat.Rate * length)));
            total.Mix(one.Span, 0);
        }
        total.Scale(0.25);
        foreach (var seconds in blurs)
        {
            var delay = SoundFormat.Samples(seconds * size + late);
            one.Span.Clear();
            one.Mix(total.Span, 0, -0.5);
            for (var start = delay; start < one.Length; start += delay)
            {
                var count = Math.Min(delay, one.Length - start);
                one.Mix(total.Span.Slice(start - delay, count), start);
                one.Mix(one.Span.Slice(start - delay, count), start, 0.5);
            }
            (total, one) = (one, total);
        }
        one.Dispose();
        return total;
    }

    /// <summary>Adds an echo that repeats itself: x(n) += loss · x(n − delay), in pieces that do not overlap.</summary>
    private static void Repeat(Span<float> x, int delay, double loss)
    {
        for (var start = delay; start < x.Length; start += delay)
        {
            var count = Math.Min(delay, x.Length - start);
            Samples.Add(x.Slice(start, count), x.Slice(start - delay, count), (float)loss);
        }
    }
}
