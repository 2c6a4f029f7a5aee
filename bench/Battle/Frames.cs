using System.Diagnostics;

namespace Battle;

/// <summary>Measures each frame of a battle, from the end of the one before to its own.</summary>
internal sealed class Frames
{
    private const int WarmUp = 300;

    private readonly double[] times = new double[1800];
    private (int MonsterHits, int WallHits, int Sightings) before;
    private long last;

    /// <summary>To be called at the end of each frame. Returns false after the last one, when all times are printed.</summary>
    public bool Note(EngineBattle battle)
    {
        var now = Stopwatch.GetTimestamp();
        var frame = battle.Steps - WarmUp;
        if (frame <= 0)
            before = battle.Work;
        else
            times[frame - 1] = Stopwatch.GetElapsedTime(last, now).TotalMilliseconds;
        last = now;
        if (frame < times.Length)
            return true;
        foreach (var time in times)
            Console.WriteLine($"frame {time:f4}");
        var after = battle.Work;
        Console.WriteLine($"work {after.MonsterHits - before.MonsterHits} {after.WallHits - before.WallHits} {after.Sightings - before.Sightings}");
        return false;
    }
}
