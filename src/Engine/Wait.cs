namespace Engine;

/// <summary>
/// What a routine can wait for. Pass the owner's token: a cancelled wait ends in the next frame with an
/// <see cref="OperationCanceledException"/>. Each result is awaited once; use <c>AsTask()</c> to keep or combine it.
/// </summary>
public static class Wait
{
    /// <summary>Goes on in the next frame, after its physics steps and before the components' frames.</summary>
    public static ValueTask NextFrame(CancellationToken token = default) => Frames(1, token);

    public static ValueTask Frames(int count, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).Frames(count));

    /// <summary>
    /// Stands between two steps of work that takes longer than a frame: goes on at once when this frame has time left for another
    /// step, and otherwise in one that has.
    /// </summary>
    public static ValueTask ForTime(CancellationToken token = default) => Until(Runtime.Current.SpareTime.TryTake, token);

    /// <summary>Goes on after the components, tweens and animators of this frame.</summary>
    public static ValueTask EndOfFrame(CancellationToken token = default) =>
        Task(Enlist(FramePhase.EndOfFrame, token));

    /// <summary>Seconds of game time: stands still while the time scale is 0.</summary>
    public static ValueTask Seconds(double seconds, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).GameSeconds(seconds));

    public static ValueTask RealSeconds(double seconds, CancellationToken token = default) =>
        Task(Enlist(FramePhase.Update, token).RealSeconds(seconds));

    /// <summary>Tests the condition now and then once a frame.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? default : Task(Enlist(FramePhase.Update, token).Until(condition));

    /// <summary>As <see cref="Until(Func{bool}, CancellationToken)"/>, but ends with false when the real time is up.</summary>
    public static ValueTask<bool> Until(Func<bool> condition, double realSeconds, CancellationToken token = default)
    {
        if (condition())
            return new ValueTask<bool>(true);
        var waiter = Enlist(FramePhase.Update, token).Until(condition).RealSeconds(realSeconds);
        return new ValueTask<bool>(waiter, waiter.Version);
    }

    /// <summary>Waits for the task but fails with a <see cref="TimeoutException"/> when it takes too long; the task goes on.</summary>
    public static async Task<T> AtMost<T>(double realSeconds, Task<T> task, CancellationToken token = default)
    {
        await AtMost(realSeconds, (Task)task, token);
        return await task;
    }

    /// <summary>As <see cref="AtMost{T}"/>, for a task without a result.</summary>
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
