using System.Numerics;

namespace Engine.Tweens;

/// <summary>Moves all tweens on, once a frame.</summary>
public sealed class TweenPlayer
{
    private readonly List<Tween> running = [];
    private readonly List<TweenRun> runs = [];
    private readonly Stack<TweenRun> spare = [];

    public int RunningCount => running.Count(tween => tween.IsRunning);

    /// <summary>Ends all where they are. Whoever waits for one goes on.</summary>
    public void KillAll()
    {
        foreach (var tween in running.ToArray())
            tween.Kill();
    }

    /// <summary>Brings all to their ends, callbacks included.</summary>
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
    /// What is knocked or shaken once more swings around the same rest as before: it would end a little further away each time.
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
