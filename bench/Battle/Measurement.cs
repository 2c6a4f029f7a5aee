using System.Diagnostics;

namespace Battle;

/// <summary>Keeps the time of each frame of one battle, from its end to the end of the next.</summary>
internal sealed class Measurement
{
    private const int WarmUp = 300;
    private const int Measured = 1800;

    private readonly double[] times = new double[Measured];
    private (int MonsterHits, int WallHits, int Sightings) before;
    private long bytes;
    private long last;

    public double Median => times.Order().ElementAt(Measured / 2);

    public double Slowest => times.Order().ElementAt((int)(Measured * 0.99));

    public long AllocatedBytes { get; private set; }

    public (int MonsterHits, int WallHits, int Sightings) Work { get; private set; }

    public IReadOnlyList<double> Times => times;

    /// <summary>Plays a battle without pictures, frame after frame without a pause.</summary>
    public static Measurement Of(IBattle battle)
    {
        var result = new Measurement();
        do
            battle.Step();
        while (result.Note(battle));
        return result;
    }

    /// <summary>Call it after each frame, until it answers false.</summary>
    public bool Note(IBattle battle)
    {
        var now = Stopwatch.GetTimestamp();
        var frame = battle.Steps - WarmUp;
        if (frame <= 0)
            (before, bytes) = (battle.Work, GC.GetAllocatedBytesForCurrentThread());
        else
            times[frame - 1] = Stopwatch.GetElapsedTime(last, now).TotalMilliseconds;
        last = now;
        if (frame < Measured)
            return true;
        AllocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        var after = battle.Work;
        Work = (after.MonsterHits - before.MonsterHits, after.WallHits - before.WallHits, after.Sightings - before.Sightings);
        return false;
    }
}
