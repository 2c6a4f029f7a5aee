namespace Engine.Sound.Recipes;

/// <summary>A value that changes with time. It is constant before the first point and after the last.</summary>
internal sealed class SoundPath(double[] seconds, double[] values)
{
    public static implicit operator SoundPath(double value) => new([0], [value]);

    /// <summary>
    /// Writes the value at the start of each block of samples into <paramref name="blocks"/>. With <paramref name="glide"/> it changes by equal ratios, which
    /// sounds even for pitches, instead of in a straight line.
    /// </summary>
    public void Read(Span<double> blocks, bool glide)
    {
        var next = 0;
        for (var block = 0; block < blocks.Length; block++)
        {
            var t = (double)(block * SoundFormat.Block) / SoundFormat.Rate;
            while (next < seconds.Length && seconds[next] <= t)
                next++;
            if (next == 0 || next == seconds.Length)
            {
                blocks[block] = values[Math.Min(next, seconds.Length - 1)];
                continue;
            }
            var x = (t - seconds[next - 1]) / (seconds[next] - seconds[next - 1]);
            var (from, to) = (values[next - 1], values[next]);
            blocks[block] = glide ? from * Math.Pow(to / from, x) : from + (to - from) * x;
        }
    }
}
