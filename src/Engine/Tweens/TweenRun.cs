using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Tweens;

/// <summary>A running tween or sequence. The object is reused after its end; handles compare the version to notice that.</summary>
internal sealed class TweenRun(TweenPlayer player)
{
    private readonly List<TweenTrack> tracks = [];
    private float time;
    private float length;
    private float lastStart;
    private long bornInFrame;
    private TaskCompletionSource? done;
    private CancellationToken token;

    public event Action? Completed;

    public event Action? Ended;

    public int Version { get; private set; }

    public float DelaySeconds { get; set; }

    public bool IsUnscaled { get; set; }

    public void Begin()
    {
        (time, length, lastStart, DelaySeconds, IsUnscaled) = (0, 0, 0, 0, false);
        bornInFrame = Runtime.Current.Clock.FrameNumber;
    }

    public void Add(TweenTrack track)
    {
        tracks.Add(track);
        length = track.Start + track.Seconds;
    }

    public void Take(TweenRun? other, bool atEnd)
    {
        if (other == null || other == this)
            return;
        if (atEnd)
            lastStart = length;
        foreach (var track in other.tracks)
            tracks.Add(track with { Start = track.Start + lastStart + other.DelaySeconds });
        length = Math.Max(length, lastStart + other.DelaySeconds + other.length);
        if (other.Completed is { } completed)
            tracks.Add(new TweenTrack { Call = completed, Start = lastStart + other.DelaySeconds + other.length });
        other.Dismiss();
    }

    public void Wait(float seconds)
    {
        lastStart = length;
        length += seconds;
    }

    public void Call(Action action) => tracks.Add(new TweenTrack { Call = action, Start = lastStart = length });

    public void SetEase(Ease ease)
    {
        foreach (ref var track in CollectionsMarshal.AsSpan(tracks))
            track.Ease = ease;
    }

    public void Shape(TweenShape shape, Vector3 amount, int vibrations, float elasticity)
    {
        ref var track = ref CollectionsMarshal.AsSpan(tracks)[^1];
        (track.Shape, track.Amount, track.Vibrations, track.Elasticity) = (shape, amount, vibrations, elasticity);
    }

    public Vector3? EndSwing(object target, Action<object, Vector3> set)
    {
        foreach (ref var track in CollectionsMarshal.AsSpan(tracks))
        {
            if (track.EndSwing(target, set) is { } from)
                return from;
        }
        return null;
    }

    public Task Done(CancellationToken cancellation)
    {
        if (cancellation.CanBeCanceled)
            token = cancellation;
        return (done ??= new TaskCompletionSource()).Task;
    }

    /// <summary>Moves the tween on by one frame; false when it is over.</summary>
    public bool Play(Clock clock)
    {
        if (clock.FrameNumber == bornInFrame)
            return true;
        if (token.IsCancellationRequested)
        {
            End(isCompleted: false);
            return false;
        }
        var frameTime = IsUnscaled ? clock.RealFrameTime : clock.FrameTime;
        if (DelaySeconds > 0)
        {
            DelaySeconds -= frameTime;
            if (DelaySeconds > 0)
                return true;
            frameTime = -DelaySeconds;
            DelaySeconds = 0;
        }
        return PlayTo(time + frameTime);
    }

    public void Complete() => PlayTo(float.PositiveInfinity);

    public void End(bool isCompleted)
    {
        var (completed, ended, waiting, cancellation) = (Completed, Ended, done, token);
        foreach (ref var track in CollectionsMarshal.AsSpan(tracks))
            track.Rest();
        Dismiss();
        try
        {
            if (isCompleted)
                completed?.Invoke();
            ended?.Invoke();
        }
        finally   // routines that wait for the tween go on even when a callback throws
        {
            if (cancellation.IsCancellationRequested)
                waiting?.TrySetCanceled(cancellation);
            else
                waiting?.TrySetResult();
        }
    }

    private bool PlayTo(float newTime)
    {
        var version = Version;
        time = newTime;
        var isLast = newTime >= length;
        for (var i = 0; i < tracks.Count; i++)
        {
            var track = tracks[i];
            if (track.IsOrphaned)
            {
                End(isCompleted: false);
                return false;
            }
            track.Play(isLast ? float.PositiveInfinity : newTime);
            if (Version != version)
                return false;   // a callback has ended this tween
            tracks[i] = track;
        }
        if (isLast)
            End(isCompleted: true);
        return !isLast;
    }

    /// <summary>Makes all handles invalid and returns the object for reuse.</summary>
    private void Dismiss()
    {
        Version++;
        tracks.Clear();
        (Completed, Ended, done, token) = (null, null, null, default);
        player.Return(this);
    }
}
