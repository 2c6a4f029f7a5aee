using System.Runtime.Intrinsics;

namespace ListenProgram;

/// <summary>Measures the loudness of stereo sound as people hear it, by ITU-R BS.1770: the power of each tenth of a second after two filters.</summary>
internal sealed class Loudness(int rate)
{
    /// <summary>In LUFS; anything softer is ignored.</summary>
    public const double Silence = -70;

    private const double RelativeGate = -10;

    private readonly int tenth = rate / 10;
    private readonly List<double> tenths = [];
    private readonly Filter head = Filter.Head(rate), bass = Filter.Bass(rate);
    private double power;
    private int position;   // within the current tenth of a second

    public IReadOnlyList<double> Tenths => tenths;

    public void Add(ReadOnlySpan<float> stereo)
    {
        if (!stereo.ContainsAnyExcept(0))
        {
            Skip(stereo.Length / 2);
            return;
        }
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            var sides = bass.Next(head.Next(Vector128.Create((double)stereo[i], stereo[i + 1])));
            power += Vector128.Dot(sides, sides);
            if (++position == tenth)
                EndTenth();
        }
    }

    /// <param name="count">the length of the silence, in samples for each side</param>
    public void Skip(long count)
    {
        head.Clear();
        bass.Clear();
        for (; position + count >= tenth; EndTenth())
            count -= tenth - position;
        position += (int)count;
    }

    public static double ToLufs(double power) => -0.691 + (10 * Math.Log10(power));

    public static double ToPower(double lufs) => Math.Pow(10, (lufs + 0.691) / 10);

    /// <summary>The loudness of a whole recording, without silence and parts that are much softer than the rest.</summary>
    public static double Integrate(IReadOnlyList<double> tenths)
    {
        var blocks = Enumerable.Range(0, Math.Max(tenths.Count - 3, 0))
            .Select(i => (tenths[i] + tenths[i + 1] + tenths[i + 2] + tenths[i + 3]) / 4)
            .Where(block => ToLufs(block) > Silence)
            .ToList();
        if (blocks.Count == 0)
            return double.NegativeInfinity;
        var gate = ToLufs(blocks.Average()) + RelativeGate;
        return ToLufs(blocks.Where(block => ToLufs(block) > gate).Average());
    }

    private void EndTenth()
    {
        tenths.Add(power / tenth);
        (power, position) = (0, 0);
    }

    /// <summary>A filter of second order, for both sides at once.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private Vector128<double> first, second;

        /// <summary>High tones sound louder, because of the shape of the head.</summary>
        public static Filter Head(int rate)
        {
            const double Gain = 1.5848647011308556;   // 4 dB
            const double Middle = 1.2587209302325617;
            var (k, q) = (Math.Tan(Math.PI * 1681.974450955533 / rate), 0.7071752369554196);
            var a0 = 1 + (k / q) + (k * k);
            return new Filter(
                (Gain + (Middle * k / q) + (k * k)) / a0, 2 * ((k * k) - Gain) / a0, (Gain - (Middle * k / q) + (k * k)) / a0,
                2 * ((k * k) - 1) / a0, (1 - (k / q) + (k * k)) / a0);
        }

        /// <summary>Very low tones are hardly heard.</summary>
        public static Filter Bass(int rate)
        {
            var (k, q) = (Math.Tan(Math.PI * 38.13547087602444 / rate), 0.5003270373238773);
            var a0 = 1 + (k / q) + (k * k);
            return new Filter(1, -2, 1, 2 * ((k * k) - 1) / a0, (1 - (k / q) + (k * k)) / a0);
        }

        public Vector128<double> Next(Vector128<double> x)
        {
            var y = (b0 * x) + first;
            first = (b1 * x) - (a1 * y) + second;
            second = (b2 * x) - (a2 * y);
            return y;
        }

        public void Clear() => (first, second) = (default, default);
    }
}
