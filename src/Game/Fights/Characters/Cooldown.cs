namespace Game.Fights.Characters;

/// <summary>Keeps something busy for a while. Only a pause lengthens it, slow motion does not.</summary>
public sealed class Cooldown
{
    private readonly Action? always;
    private readonly Action<float, float>? tick;
    private Timer? timer;
    private Action? onEnd;

    /// <param name="always">What its end brings about, unless it was started for something else.</param>
    /// <param name="tick">Told in every frame how many seconds have passed, and of how many; unless it was started for something else.</param>
    public Cooldown(Action? always = null, Action<float, float>? tick = null)
    {
        (this.always, this.tick) = (always, tick);
    }

    public bool IsRunning => timer != null;

    /// <summary>Begins anew, whatever still ran; that one's end is forgotten.</summary>
    public void Start(float seconds, Action? ended = null, Action<float, float>? onTick = null)
    {
        Stop();
        onEnd = ended ?? always;
        var halfFrame = Runtime.Current.Clock.FrameTime / 2;   // it ends in the nearest frame: in the next one all blows would come late on slow displays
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
