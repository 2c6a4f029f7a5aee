namespace Zantor.Timers;

/// <summary>
/// A countdown in real time. It goes on in slow motion and, unless started otherwise, while the game is paused. The code that has started
/// it can <see cref="Stop"/> it, and returns it to its pool when it is no longer needed.
/// </summary>
public sealed class Timer : FrameworkObject, ITickable
{
    private const float Speed = 1;

    private Action? onCompleted;
    private Action<float, float>? onTick;
    private double startTime;
    private float duration;
    private bool isCompleted;
    private bool stopsInPause;
    private int run;

    /// <param name="onTick">called in every frame with the seconds that have passed and the duration</param>
    /// <param name="onCompleted">called once at the end</param>
    /// <param name="duration">in seconds</param>
    /// <param name="stopsInPause">whether the timer stands still while the game is paused</param>
    public static Timer Start(Action<float, float>? onTick, Action? onCompleted, float duration, bool stopsInPause = false)
    {
        var framework = Framework.GetInstance();
        var timer = framework.ClassObjectFactory.Allocate<Timer>();
        timer.run++;
        (timer.onTick, timer.onCompleted, timer.duration) = (onTick, onCompleted, duration);
        (timer.stopsInPause, timer.isCompleted) = (stopsInPause, false);
        timer.startTime = timer.Now;
        framework.GetTimerManager().Add(timer);
        return timer;
    }

    public static Timer Start(Action? onCompleted, float duration) => Start(null, onCompleted, duration);

    private double Now => stopsInPause ? Runtime.Current.Clock.UnpausedTime : Runtime.Current.Clock.RealTime;

    /// <summary>Ends the timer without calling back.</summary>
    public void Stop()
    {
        run++;
        (onTick, onCompleted, startTime, duration) = (null, null, 0, 0);
        GetFramework().GetTimerManager().Remove(this);
    }

    public void Tick(float deltaTime)
    {
        if (isCompleted)
        {
            Stop();
            return;
        }
        var elapsed = (float)(Now - startTime);
        var length = duration / Speed;
        if (length > 0 && elapsed <= length)
        {
            onTick?.Invoke(elapsed, length);
            return;
        }

        var thisRun = run;
        onTick?.Invoke(length, length);
        if (run != thisRun)
            return;   // the callback has stopped the timer, which may already be in use again for something else
        var completed = onCompleted;
        (onCompleted, isCompleted) = (null, true);   // before the callback, because it may start this timer again
        completed?.Invoke();
    }

    public override IPoolable Clone()
    {
        var copy = new Timer();
        copy.SetName(GetName());
        return copy;
    }
}
