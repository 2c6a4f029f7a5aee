using System.Numerics;

namespace Engine.Tweens;

/// <summary>Moves all tweens on, once a frame.</summary>
public sealed class TweenPlayer
{
    private readonly List<Tween> running = [];
    private readonly List<TweenRun> runs = [];
    private readonly Stack<TweenRun> spare = [];

    public int RunningCount => running.Count(tween => tween.IsRunning);

    /// <summary>Stops all tweens where they are. Routines that wait for one go on.</summary>
    public void KillAll()
    {
        foreach (var tween in running.ToArray())
            tween.Kill();
    }

    /// <summary>Brings all tweens to their end, with their callbacks.</summary>
    public void CompleteAll()
    {
        foreach (var tween in running.ToArray())
        {
            try
            {
                tween.Complete();
            }
            catch (Exception exception)
            {
                Log.Error("A tween", exception);
            }
        }
    }

    internal TweenRun Begin()
    {
        if (!spare.TryPop(out var run))
            run = new TweenRun(this);
        run.Begin();
        running.Add(new Tween(run));
        runs.Add(run);
        return run;
    }

    /// <summary>
    /// Ends the running swing of a value and returns the value at rest, so that the next punch or shake swings around the same place.
    /// Otherwise the target would end a little farther away each time.
    /// </summary>
    internal Vector3? EndSwing(object target, Action<object, Vector3> set)
    {
        foreach (var run in runs)
        {
            if (run.EndSwing(target, set) is { } rest)
                return rest;
        }
        return null;
    }

    internal void Return(TweenRun run) => spare.Push(run);

    internal void Play(Clock clock)
    {
        var count = running.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            if (!running[i].IsRunning || !Play(running[i], runs[i], clock))
                continue;
            (running[kept], runs[kept]) = (running[i], runs[i]);
            kept++;
        }
        running.RemoveRange(kept, count - kept);
        runs.RemoveRange(kept, count - kept);
    }

    private static bool Play(Tween tween, TweenRun run, Clock clock)
    {
        try
        {
            return run.Play(clock);
        }
        catch (Exception exception)
        {
            Log.Error("A tween", exception);
            tween.Kill();
            return false;
        }
    }
}
