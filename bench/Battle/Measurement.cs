using System.Diagnostics;

namespace Battle;

/// <summary>Plays one battle to its end, frame after frame without a pause, and keeps the time of each.</summary>
internal sealed class Measurement
{
    private const int WarmUp = 300;
    private const int Measured = 1800;

    private readonly double[] times = new double[Measured];

    public double Median => times.Order().ElementAt(Measured / 2);

    public double Slowest => times.Order().ElementAt((int)(Measured * 0.99));

    public long AllocatedBytes { get; private set; }

    public (int MonsterHits, int WallHits, int Sightings) Work { get; private set; }

    public IReadOnlyList<double> Times => times;

    public static Measurement Of(IBattle battle)
    {
        var result = new Measurement();
        while (battle.Steps < WarmUp)
            battle.Step();
        var before = battle.Work;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var last = Stopwatch.GetTimestamp();
        for (var frame = 0; frame < Measured; frame++)
        {
            battle.Step();
            var now = Stopwatch.GetTimestamp();
            result.times[frame] = Stopwatch.GetElapsedTime(last, now).TotalMilliseconds;
            last = now;
        }
        result.AllocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        var after = battle.Work;
        result.Work = (after.MonsterHits - before.MonsterHits, after.WallHits - before.WallHits, after.Sightings - before.Sightings);
        return result;
    }
}
