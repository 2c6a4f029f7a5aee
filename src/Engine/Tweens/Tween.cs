using System.Numerics;

namespace Engine.Tweens;

/// <summary>
/// A movement that runs by itself, alone or as a sequence of several. It starts in the next frame, and each part reads its start values
/// when its turn comes. Calls on a tween that has ended do nothing, and a tween whose target is destroyed ends silently.
/// </summary>
public readonly struct Tween
{
    private readonly TweenRun? run;

    internal Tween(TweenRun run) => this.run = run;

    public bool IsRunning => Run != null;

    private TweenRun? Run => run is { HasEnded: false } ? run : null;

    public static Tween Sequence() => new(Runtime.Current.Tweens.Begin());

    public static Tween Move(Transform target, Vector3 to, float seconds) => Of(target, to, seconds,
        static target => ((Transform)target).Position, static (target, place) => ((Transform)target).Position = place);

    public static Tween LocalMove(Transform target, Vector3 to, float seconds) => Of(target, to, seconds,
        static target => ((Transform)target).LocalPosition,
        static (target, place) => ((Transform)target).LocalPosition = place);

    public static Tween Scale(Transform target, Vector3 to, float seconds) => Of(target, to, seconds,
        static target => ((Transform)target).LocalScale, static (target, scale) => ((Transform)target).LocalScale = scale);

    public static Tween Scale(Transform target, float to, float seconds) => Scale(target, new Vector3(to), seconds);

    /// <summary>Turns by the difference between the current angle and the given one, even if that is several full turns.</summary>
    public static Tween Rotate(Transform target, float toAngle, float seconds) => Of(target, new Vector3(toAngle), seconds,
        static target => new Vector3(((Transform)target).LocalAngle),
        static (target, angle) => ((Transform)target).LocalAngle = angle.X);

    public static Tween Value(Func<float> get, Action<float> set, float to, float seconds) =>
        Of((get, set), new Vector3(to), seconds,
            static access => new Vector3((((Func<float> Get, Action<float> Set))access).Get()),
            static (access, value) => (((Func<float> Get, Action<float> Set))access).Set(value.X));

    public static Tween Jump(Transform target, Vector3 to, float height, int jumps, float seconds) =>
        Move(target, to, seconds).Shaped(TweenShape.Jump, new Vector3(0, height, 0), jumps);

    public static Tween LocalJump(Transform target, Vector3 to, float height, int jumps, float seconds) =>
        LocalMove(target, to, seconds).Shaped(TweenShape.Jump, new Vector3(0, height, 0), jumps);

    /// <summary>
    /// Changes the scale at once by the given amount, then lets it swing back to the original scale. With elasticity 0 it never swings beyond the original
    /// scale, with 1 it does so fully.
    /// </summary>
    public static Tween PunchScale(Transform target, Vector3 amount, float seconds, int vibrations = 10, float elasticity = 1) =>
        Scale(target, Vector3.Zero, seconds).Shaped(TweenShape.Punch, amount, vibrations, elasticity);

    public static Tween PunchAngle(Transform target, float amount, float seconds, int vibrations = 10) =>
        Rotate(target, 0, seconds).Shaped(TweenShape.Punch, new Vector3(amount), vibrations, elasticity: 1);

    /// <summary>Shakes the local position in random directions. It ends where it was before.</summary>
    public static Tween Shake(Transform target, Vector3 strength, float seconds, int vibrations = 10, bool fades = true) =>
        LocalMove(target, Vector3.Zero, seconds)
            .Shaped(fades ? TweenShape.FadingShake : TweenShape.Shake, strength, vibrations);

    public Tween Append(Tween next)
    {
        Run?.Take(next.Run, atEnd: true);
        return this;
    }

    /// <summary>Adds a tween that runs at the same time as the last one appended.</summary>
    public Tween Join(Tween beside)
    {
        Run?.Take(beside.Run, atEnd: false);
        return this;
    }

    public Tween Interval(float seconds)
    {
        Run?.Wait(seconds);
        return this;
    }

    /// <summary>Adds an action that is called when everything before it in the sequence has ended.</summary>
    public Tween Call(Action action)
    {
        Run?.Call(action);
        return this;
    }

    public Tween Ease(Ease ease)
    {
        Run?.SetEase(ease);
        return this;
    }

    public Tween Delay(float seconds)
    {
        if (Run is { } own)
            own.DelaySeconds = seconds;
        return this;
    }

    /// <summary>Uses real time, so that the tween also runs while the game is paused.</summary>
    public Tween Unscaled()
    {
        if (Run is { } own)
            own.IsUnscaled = true;
        return this;
    }

    /// <summary>Sets an action that is called once when the tween reaches its end, but not when it is killed.</summary>
    public Tween OnCompleted(Action action)
    {
        if (Run is { } own)
            own.Completed += action;
        return this;
    }

    /// <summary>Sets an action that is called once when the tween is over, whether it has reached its end or was killed.</summary>
    public Tween OnEnded(Action action)
    {
        if (Run is { } own)
            own.Ended += action;
        return this;
    }

    /// <summary>Stops the tween where it is.</summary>
    public void Kill() => Run?.End(isCompleted: false);

    /// <summary>Jumps to the end of the tween and runs all its callbacks.</summary>
    public void Complete() => Run?.Complete();

    /// <summary>A task that completes when the tween ends or is killed. Cancelling the token kills the tween.</summary>
    public Task Done(CancellationToken token = default) => Run?.Done(token) ?? Task.CompletedTask;

    private static Tween Of(object target, Vector3 to, float seconds, Func<object, Vector3> get, Action<object, Vector3> set)
    {
        var tween = Sequence();
        tween.run!.Add(new TweenTrack { Target = target, To = to, Seconds = seconds, Get = get, Set = set });
        return tween;
    }

    private Tween Shaped(TweenShape shape, Vector3 amount, int vibrations, float elasticity = 1)
    {
        run!.Shape(shape, amount, vibrations, elasticity);
        return this;
    }
}
