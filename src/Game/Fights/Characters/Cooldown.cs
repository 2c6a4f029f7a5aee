namespace Game.Fights.Characters;

/// <summary>A timer for something that takes a while, such as reloading. It stands still while the game is paused, but slow motion does not lengthen it.</summary>
public sealed class Cooldown
{
    private readonly Action? always;
    private readonly Action<float, float>? tick;
    private Timer? timer;
    private Action? onEnd;

    /// <param name="always">called at the end, unless <see cref="Start"/> names another action</param>
    /// <param name="tick">called in each frame with the seconds that have passed and the full length, unless <see cref="Start"/>
    /// names another action</param>
    public Cooldown(Action? always = null, Action<float, float>? tick = null)
    {
        (this.always, this.tick) = (always, tick);
    }

    public bool IsRunning => timer != null;

    /// <summary>Starts the cooldown. If it was already running, it begins again, and the action for the earlier end is not called.</summary>
    public void Start(float seconds, Action? ended = null, Action<float, float>? onTick = null)
    {
        Stop();
        onEnd = ended ?? always;
        var halfFrame = Runtime.Current.Clock.FrameTime / 2;   // ends half a frame early, so that the end falls into the nearest frame, not always into the next
        timer = Timer.Start(onTick ?? tick, End, MathF.Max(0, seconds - halfFrame), stopsInPause: true);
    }

    public void Stop()
    {
        onEnd = null;
        if (timer is not { } running)
            return;
        timer = null;
        running.Stop();
        running.Restore();
    }

    private void End()
    {
        var ended = onEnd;
        Stop();
        ended?.Invoke();
    }
}
