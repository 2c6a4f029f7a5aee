namespace Engine;

/// <summary>
/// What a routine can wait for. Pass the token of its owner: a cancelled wait throws an <see cref="OperationCanceledException"/> in the
/// next frame. Each result may be awaited only once; <c>AsTask()</c> lets you keep or combine it.
/// </summary>
public static class Wait
{
    /// <summary>Waits for the next frame, and goes on after its physics steps and before the hooks of its components.</summary>
    public static ValueTask NextFrame(CancellationToken token = default) => Frames(1, token);

    public static ValueTask Frames(int count, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).Frames(count));

    /// <summary>
    /// Waits between two steps of work that takes longer than a frame. Goes on at once when this frame has time left for another step,
    /// otherwise in a later frame that has.
    /// </summary>
    public static ValueTask ForTime(CancellationToken token = default) => Until(Runtime.Current.SpareTime.TryTake, token);

    /// <summary>Waits until the components, tweens and animators of this frame have run.</summary>
    public static ValueTask EndOfFrame(CancellationToken token = default) =>
        Task(Enlist(FramePhase.EndOfFrame, token));

    /// <summary>Waits for some seconds of game time, which stands still while the game is paused.</summary>
    public static ValueTask Seconds(double seconds, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).GameSeconds(seconds));

    public static ValueTask RealSeconds(double seconds, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).RealSeconds(seconds));

    /// <summary>Waits until the condition is true. It is checked now and then once a frame.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? default : Task(Enlist(FramePhase.Update, token).Until(condition));

    /// <summary>Like <see cref="Until(Func{bool}, CancellationToken)"/>, but returns false after the given real time.</summary>
    public static ValueTask<bool> Until(Func<bool> condition, double realSeconds, CancellationToken token = default)
    {
        if (condition())
            return new ValueTask<bool>(true);
        var waiter = Enlist(FramePhase.Update, token).Until(condition).RealSeconds(realSeconds);
        return new ValueTask<bool>(waiter, waiter.Version);
    }

    /// <summary>Waits for a task, but throws a <see cref="TimeoutException"/> when it takes too long. The task itself goes on.</summary>
    public static async Task<T> AtMost<T>(double realSeconds, Task<T> task, CancellationToken token = default)
    {
        await AtMost(realSeconds, (Task)task, token);
        return await task;
    }

    /// <summary>Like <see cref="AtMost{T}"/>, for a task without a result.</summary>
    public static async Task AtMost(double realSeconds, Task task, CancellationToken token = default)
    {
        if (!await Until(() => task.IsCompleted, realSeconds, token))
            throw new TimeoutException($"No answer within {realSeconds} seconds");
        await task;
    }

    private static Waiter Enlist(FramePhase phase, CancellationToken token) =>
        Runtime.Current.Routines.Enlist(phase, token);

    private static ValueTask Task(Waiter waiter) => new(waiter, waiter.Version);
}
