using Engine.Sound.Recipes;

namespace Engine.Sound.Rendering;

/// <summary>Echoes, and the room around a sound.</summary>
internal static class Space
{
    private static readonly double[] Echoes = [0.0253, 0.0269, 0.0290, 0.0307, 0.0322, 0.0338, 0.0353, 0.0367];
    private static readonly double[] Blurs = [0.0126, 0.0100, 0.0077, 0.0051];
    private static readonly Filter[] Walls = [new() { Type = FilterType.Low, Freq = 4500 }];

    /// <summary>Repeats until they are 60 dB down.</summary>
    public static void AddEcho(Samples x, Echo echo, double seconds)
    {
        var delay = SoundFormat.Samples(seconds);
        if (delay == 0)
            return;
        var wet = new float[x.Length + EchoTail(echo, seconds)];
        x.Span.CopyTo(wet.AsSpan(delay));
        Repeat(wet, delay, echo.Feedback);
        x.Mix(wet, 0, Pitch.Factor(echo.Gain));
    }

    public static int EchoTail(Echo echo, double seconds) => echo.Feedback < 1
        ? SoundFormat.Samples(seconds) * (2 + (int)Math.Ceiling(-3 / Math.Log10(Math.Max(echo.Feedback, 0.001))))
        : throw new FormatException("the feedback of an echo is below 1, or it never ends");

    /// <summary>The sound as the room hears it; give this to <see cref="Answer"/>.</summary>
    public static float[] Enter(ReadOnlySpan<float> x, double length)
    {
        var heard = new float[x.Length + SoundFormat.Samples(length)];
        x.CopyTo(heard);
        Shaping.Filter(heard.AsSpan(0, x.Length), Walls);
        return heard;
    }

    /// <summary>Only the room's answer: eight echoes side by side, blurred by four all-passes.</summary>
    public static float[] Answer(float[] heard, double length, double size, double late = 0)
    {
        var (total, one) = (new float[heard.Length], new float[heard.Length]);
        foreach (var seconds in Echoes)
        {
            var delay = SoundFormat.Samples(seconds * size + late);
            if (delay >= heard.Length)
                continue;
            one.AsSpan(0, delay).Clear();
            heard.AsSpan(0, heard.Length - delay).CopyTo(one.AsSpan(delay));
            Repeat(one, delay, Math.Pow(10, -3.0 * delay / (SoundFormat.Rate * length)));
            Samples.Add(total, one, 1);
        }
        foreach (ref var sample in total.AsSpan())
            sample *= 0.25f;
        foreach (var seconds in Blurs)
        {
            var delay = SoundFormat.Samples(seconds * size + late);
            one.AsSpan().Clear();
            Samples.Add(one, total, -0.5f);
            for (var start = delay; start < one.Length; start += delay)
            {
                var count = Math.Min(delay, one.Length - start);
                Samples.Add(one.AsSpan(start, count), total.AsSpan(start - delay, count), 1);
                Samples.Add(one.AsSpan(start, count), one.AsSpan(start - delay, count), 0.5f);
            }
            (total, one) = (one, total);
        }
        return total;
    }

    /// <summary>x(n) += loss · x(n − delay), in pieces that do not overlap.</summary>
    private static void Repeat(Span<float> x, int delay, double loss)
    {
        for (var start = delay; start < x.Length; start += delay)
        {
            var count = Math.Min(delay, x.Length - start);
            Samples.Add(x.Slice(start, count), x.Slice(start - delay, count), (float)loss);
        }
    }
}
