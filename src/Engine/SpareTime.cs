using System.Diagnostics;

namespace Engine;

/// <summary>
/// What each frame has left for work that takes longer than one: building scenes, starting services, entering a mode. Such work
/// awaits <see cref="Wait.ForTime"/> between its steps, and all of it together shares this time, also with what threads hand over.
/// </summary>
/// <param name="isWatched">Without a player everything takes the same number of frames on every machine.</param>
internal sealed class SpareTime(bool isWatched)
{
    private const double Milliseconds = 8;   // since the frame began; the other half is for drawing it
    private const double InSight = 4;        // no step that takes long itself begins later than this before the player's eyes
    private const int UnwatchedSteps = 10;

    private long begun;
    private bool isUsed;
    private bool isStepRefused;
    private bool isStepDue;   // the last frame had time for nothing but what threads had handed over
    private int steps;

    /// <summary>Until there is something to see, nothing has to wait for its sake.</summary>
    public bool HasPicture { get; set; }

    /// <summary>Whether the player sees the world, and not a view that hides it.</summary>
    public bool IsInSight { get; set; } = true;

    /// <summary>Whether the first half of the frame is not over.</summary>
    public bool IsLeft => HasPassedLess(Milliseconds);

    public void BeginFrame() =>
        (begun, isStepDue, isStepRefused, isUsed, steps) = (Stopwatch.GetTimestamp(), isStepRefused && steps == 0, false, false, 0);

    /// <summary>Whether another step may begin now. The first always may: on a slow machine too everything is done in the end.</summary>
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

    /// <summary>As <see cref="TryTake"/>, for what has been waited for already.</summary>
    public bool TryUse()
    {
        var mayBegin = !isUsed || HasPassedLess(IsInSight ? InSight : Milliseconds);
        isUsed = true;
        return mayBegin;
    }

    private bool HasPassedLess(double milliseconds) =>
        !isWatched || !HasPicture || Stopwatch.GetElapsedTime(begun).TotalMilliseconds < milliseconds;
}
