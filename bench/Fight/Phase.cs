using System.Diagnostics;

namespace Fight;

/// <summary>Measures how long one part of every frame takes, and how much it allocates.</summary>
internal sealed class Phase
{
    private readonly List<(double Time, long Bytes)> frames = new(60000);

    public void Run(Action work, bool isMeasured)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        work();
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        if (isMeasured)
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, bytes));
    }

    /// <summary>How much a frame allocates on average, from the frame with this number on.</summary>
    public long BytesSince(int first) => frames.Skip(first).Sum(frame => frame.Bytes) / (frames.Count - first);

    public void Print(string name)
    {
        var sorted = frames.Select(frame => frame.Time).Order().ToList();
        Console.WriteLine($"{name,-10} {sorted[sorted.Count / 2],6:0.000} ms {sorted[sorted.Count * 99 / 100],6:0.000} ms {sorted[^1],6:0.00} ms {BytesSince(0),8} B {BytesSince(frames.Count * 2 / 3),8} B");
    }
}
