using System.Diagnostics;

namespace Engine;

/// <summary>
/// The time that each frame has left for work that takes longer than a frame, such as building scenes, starting services or entering a
/// mode. Such work awaits <see cref="Wait.ForTime"/> between its steps. All of it shares this time, together with work handed over by other
/// threads.
/// </summary>
/// <param name="isWatched">false without a window: the work then takes the same number of frames on every machine</param>
internal sealed class SpareTime(bool isWatched)
{
    private const double Milliseconds = 8;   // half of a frame, counted from its start; the other half is for drawing
    private const double InSight = 4;        // while the player sees the world, no step begins later than this, as it may take long itself
    private const int UnwatchedSteps = 10;

    private long begun;
    private bool isUsed;
    private bool isStepRefused;
    private bool isStepDue;   // the last frame had no time for any step, so one may begin in this frame in any case
    private int steps;

    /// <summary>False until the first picture is shown, so that the work before it can take as long as it needs.</summary>
    public bool HasPicture { get; set; }

    /// <summary>Whether the player sees the world, with no view hiding it.</summary>
    public bool IsInSight { get; set; } = true;

    /// <summary>Whether the first half of the frame's time is not used up.</summary>
    public bool IsLeft => HasPassedLess(Milliseconds);

    public void BeginFrame() =>
        (begun, isStepDue, isStepRefused, isUsed, steps) = (Stopwatch.GetTimestamp(), isStepRefused && steps == 0, false, false, 0);

    /// <summary>Whether another step may begin in this frame. The first one always may, so that everything gets done on a slow machine too.</summary>
    public bool TryTake()
    {
        if ((TryUse() || (isStepDue && steps == 0)) && (isWatched || steps < UnwatchedSteps))
        {
            steps++;
            return true;
        }
        isStepRefused = true;
        return false;
    }

    /// <summary>Whether work handed over by another thread may begin in this frame. The first piece always may, others only while time is left.</summary>
    public bool TryUse()
    {
        var mayBegin = !isUsed || HasPassedLess(IsInSight ? InSight : Milliseconds);
        isUsed = true;
        return mayBegin;
    }

    private bool HasPassedLess(double milliseconds) =>
        !isWatched || !HasPicture || Stopwatch.GetElapsedTime(begun).TotalMilliseconds < milliseconds;
}
