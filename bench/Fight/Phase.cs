#pragma warning disable RS0030 // a tool: it prints to the terminal
using System.Diagnostics;

namespace Fight;

/// <summary>One part of every frame: how long it takes and what it leaves to the garbage collector.</summary>
internal sealed class Phase
{
    private readonly List<double> times = new(20000);
    private long bytes;

    public void Run(Action work, bool isMeasured)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        work();
        if (!isMeasured)
            return;
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    public void Print(string name)
    {
        var sorted = times.Order().ToList();
        Console.WriteLine($"{name,-10} {sorted[sorted.Count / 2],6:0.000} ms {sorted[sorted.Count * 99 / 100],6:0.000} ms {sorted[^1],6:0.00} ms   {bytes / times.Count} B");
    }
}
