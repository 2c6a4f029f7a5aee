namespace Engine;

/// <summary>
/// What a routine can wait for. Pass the token of its owner: a cancelled wait throws an <see cref="OperationCanceledException"/> in the
/// next frame.
/// </summary>
public static class Wait
{
    /// <summary>Waits for the next frame, and goes on after the physics steps of that frame and before its components run.</summary>
    public static Task NextFrame(CancellationToken token = default) => Frames(1, token);

    public static Task Frames(int count, CancellationToken token = default) => Enlist(() => --count <= 0, token);

    /// <summary>
    /// Waits between two steps of work that takes longer than a frame. Goes on at once when this frame has time left for another step,
    /// otherwise in a later frame that has.
    /// </summary>
    public static Task ForTime(CancellationToken token = default) => Until(Runtime.Current.SpareTime.TryTake, token);

    /// <summary>Waits until the components, tweens and animators of this frame have run.</summary>
    public static Task EndOfFrame(CancellationToken token = default) => Enlist(static () => true, token, FramePhase.EndOfFrame);

    /// <summary>Waits for some seconds of game time, which stands still while the game is paused.</summary>
    public static Task Seconds(double seconds, CancellationToken token = default)
    {
        var due = Runtime.Current.Clock.GameTime + seconds;
        return Enlist(() => Runtime.Current.Clock.GameTime >= due, token);
    }

    public static Task RealSeconds(double seconds, CancellationToken token = default)
    {
        var due = Runtime.Current.Clock.RealTime + seconds;
        return Enlist(() => Runtime.Current.Clock.RealTime >= due, token);
    }

    /// <summary>Waits until the condition is true. The condition is checked at once, and then in every frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? Task.CompletedTask : Enlist(condition, token);

    /// <summary>Like <see cref="Until(Func{bool}, CancellationToken)"/>, but returns false after the given real time.</summary>
    public static async Task<bool> Until(Func<bool> condition, double realSeconds, CancellationToken token = default)
    {
        var due = Runtime.Current.Clock.RealTime + realSeconds;
        var isMet = false;
        await Until(() => (isMet = condition()) || Runtime.Current.Clock.RealTime >= due, token);
        return isMet;
    }

    /// <summary>Waits for a task, but throws a <see cref="TimeoutException"/> when it takes too long. The task itself goes on.</summary>
    public static async Task<T> AtMost<T>(double realSeconds, Task<T> task)
    {
        await AtMost(realSeconds, (Task)task);
        return await task;
    }

    /// <summary>Like <see cref="AtMost{T}"/>, for a task without a result.</summary>
    public static async Task AtMost(double realSeconds, Task task)
    {
        if (!await Until(() => task.IsCompleted, realSeconds))
            throw new TimeoutException($"No answer within {realSeconds} seconds");
        await task;
    }

    private static Task Enlist(Func<bool> isDue, CancellationToken token, FramePhase phase = FramePhase.Update) =>
        Runtime.Current.Routines.Enlist(isDue, token, phase);
}
