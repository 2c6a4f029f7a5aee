/*
 * Holds the tracks of one tween or sequence on a common time line and plays them frame by frame.
 * Add, Take, Wait and Call build the time line; Play uses up the delay and then hands the new time
 * to PlayTo, which moves each track. End puts unfinished swings back to rest, empties the run,
 * raises the events and releases whoever awaits Done.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Tweens;

internal sealed class TweenRun
{
    private readonly List<TweenTrack> tracks = [];
    private readonly long bornInFrame = Runtime.Current.Clock.FrameNumber;
    private float time;
    private float length;
    /// <summary>
    /// Where a joined tween starts: the beginning of the part appended last, not its end.
    /// </summary>
    private float lastStart;
    private TaskCompletionSource? done;
    private CancellationToken token;

    public event Action? Completed;

    public event Action? Ended;

    public bool HasEnded { get; private set; }

    public float DelaySeconds { get; set; }

    public bool IsUnscaled { get; set; }

    public void Add(TweenTrack track)
    {
        tracks.Add(track);
        length = track.Start + track.Seconds;
    }

    public void Take(TweenRun? other, bool atEnd)
    {
        // Taking itself would add to the list that is being enumerated.
        if (other == null || other == this)
            return;
        if (atEnd)
            lastStart = length;
        // Appending a 2 second tween with a delay of 1 to a run of length 3 puts its tracks at 4
        // and makes the length 6.
        foreach (var track in other.tracks)
            tracks.Add(track with { Start = track.Start + lastStart + other.DelaySeconds });
        length = Math.Max(length, lastStart + other.DelaySeconds + other.length);
        // The other run never reaches its own end, so its completion handlers become a track at
        // the time it would have ended.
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
        // Tracks are structs, so they are changed by reference; tracks added later keep their own
        // ease.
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
        // A track that is just beginning can't find itself here, because PlayTo works on a copy
        // and the stored one hasn't begun yet.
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
        // Cancellation is only noticed here, when the next frame is played.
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
            // What the frame has left after the delay counts as movement: a delay of 0.1 in a
            // frame of 0.25 leaves 0.15.
            frameTime = -DelaySeconds;
            DelaySeconds = 0;
        }
        return PlayTo(time + frameTime);
    }

    public void Complete() => PlayTo(float.PositiveInfinity);

    public void End(bool isCompleted)
    {
        if (HasEnded)
            return;
        // Has to come before Dismiss, which clears the tracks. HasEnded is then set before the
        // callbacks, so a Kill from one of them does nothing.
        foreach (ref var track in CollectionsMarshal.AsSpan(tracks))
            track.Rest();
        Dismiss();
        try
        {
            if (isCompleted)
                Completed?.Invoke();
            Ended?.Invoke();
        }
        finally   // routines that wait for the tween go on even when a callback throws
        {
            if (token.IsCancellationRequested)
                done?.TrySetCanceled(token);
            else
                done?.TrySetResult();
        }
    }

    private bool PlayTo(float newTime)
    {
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
            // Infinity brings each track to exactly its end value, whatever rounding has done to
            // the times.
            track.Play(isLast ? float.PositiveInfinity : newTime);
            // The list is empty by then, so writing the track back would throw.
            if (HasEnded)
                return false;   // a callback has ended this tween
            tracks[i] = track;
        }
        if (isLast)
            End(isCompleted: true);
        return !isLast;
    }

    /// <summary>
    /// Ends the run without raising events; Take uses it alone for a run whose tracks have moved
    /// elsewhere.
    /// </summary>
    private void Dismiss()
    {
        HasEnded = true;
        tracks.Clear();
    }
}
