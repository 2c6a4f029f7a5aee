namespace Engine;

/// <summary>
/// Tells all times in the game. Only the program's main loop moves it on. Game time follows <see cref="TimeScale"/> and stands still at 0;
/// real time always goes on.
/// </summary>
public sealed class Clock
{
    /// <summary>Length of one physics step, in seconds of game time.</summary>
    public const float StepTime = 1f / 60f;

    /// <summary>The most seconds that one frame covers: after a long hitch the game falls behind instead of jumping.</summary>
    internal const double LongestFrame = 0.1;

    private readonly Func<DateTime>? utcNow;
    private DateTime utcStart;
    private float timeScale = 1;
    private int holds;

    /// <param name="utcNow">the computer's clock; without it, UTC moves with the real time of this clock</param>
    /// <param name="utcStart">where UTC begins when the computer's clock is not used</param>
    public Clock(Func<DateTime>? utcNow = null, DateTime? utcStart = null)
    {
        this.utcNow = utcNow;
        this.utcStart = utcStart ?? new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
    }

    /// <summary>Seconds since the start of the program, never slowed. It stands still only during an <see cref="IInterlude"/>.</summary>
    public double RealTime { get; private set; }

    /// <summary>Seconds of play, not slowed by slow motion. Stands still while the game is paused.</summary>
    public double UnpausedTime { get; private set; }

    /// <summary>Seconds since the start of the program, also during interludes such as advertisements.</summary>
    public double WallTime { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public double GameTime { get; private set; }

    /// <summary>Seconds of game time that this frame covers.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Real seconds that this frame covers.</summary>
    public float RealFrameTime { get; private set; }

    public long FrameNumber { get; private set; }

    /// <summary>How fast game time goes; 0 while any <see cref="Hold"/> is in force. A value set meanwhile counts afterwards.</summary>
    public float TimeScale
    {
        get => holds > 0 ? 0 : timeScale;
        set => timeScale = value;
    }

    public DateTime UtcNow => utcNow?.Invoke() ?? utcStart.AddSeconds(WallTime);

    /// <summary>Moves the date and time as if the player had set his computer's clock. Only for a clock that does not follow the computer's.</summary>
    public void TurnCalendar(TimeSpan by) => utcStart += by;

    /// <summary>Stops game time until the returned object is disposed. Several callers can do so independently.</summary>
    public IDisposable Hold() => new TimeHold(this);

    internal void Advance(double realSeconds)
    {
        PassBy(realSeconds);
        RealTime += realSeconds;
        var seconds = Math.Min(realSeconds, LongestFrame);
        UnpausedTime += TimeScale > 0 ? seconds : 0;
        FrameTime = (float)(seconds * Math.Max(0, TimeScale));
        GameTime += FrameTime;
    }

    /// <summary>Counts a frame of an interlude, such as an advertisement: the clocks that the game uses stand still.</summary>
    internal void PassBy(double realSeconds)
    {
        FrameNumber++;
        WallTime += realSeconds;
        RealFrameTime = (float)realSeconds;
        FrameTime = 0;
    }

    private sealed class TimeHold : IDisposable
    {
        private readonly Clock clock;
        private bool isOver;

        public TimeHold(Clock clock)
        {
            this.clock = clock;
            clock.holds++;
        }

        public void Dispose()
        {
            if (!isOver)
                clock.holds--;
            isOver = true;
        }
    }
}
