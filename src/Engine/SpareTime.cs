using System.Diagnostics;

namespace Engine;

/// <summary>
/// What each frame has left for work that takes longer than one: building scenes, starting services, entering a mode. Such work
/// awaits <see cref="Wait.ForTime"/> between its steps, and all of it together shares this time.
/// </summary>
/// <param name="isWatched">Without a player work takes the same number of frames on every machine.</param>
internal sealed class SpareTime(bool isWatched)
{
    private const double Milliseconds = 8;   // since the frame began; the other half is for drawing it
    private const int UnwatchedSteps = 10;

    private long begun;
    private int steps;

    public void BeginFrame() => (begun, steps) = (Stopwatch.GetTimestamp(), 0);

    /// <summary>Whether another step may begin now. The first always may: on a slow machine too everything is done in the end.</summary>
    public bool TryTake() =>
        steps++ == 0 || (isWatched ? Stopwatch.GetElapsedTime(begun).TotalMilliseconds < Milliseconds : steps <= UnwatchedSteps);
}
