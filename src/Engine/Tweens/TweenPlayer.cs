using System.Numerics;

namespace Engine.Tweens;

public sealed class TweenPlayer
{
    private readonly List<TweenRun> running = [];

    public int RunningCount => running.Count(static tween => !tween.HasEnded);

    /// <summary>Stops all tweens where they are. Routines that wait for one go on.</summary>
    public void KillAll()
    {
        foreach (var tween in running.ToArray())
            tween.End(isCompleted: false);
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
        var tween = new TweenRun();
        running.Add(tween);
        return tween;
    }

    /// <summary>
    /// Ends the punch or shake that is moving a value, and returns the value at rest, so that the next one swings around the same place. Otherwise the target
    /// would end a little farther away each time.
    /// </summary>
    internal Vector3? EndSwing(object target, Action<object, Vector3> set)
    {
        foreach (var tween in running)
        {
            if (tween.EndSwing(target, set) is { } rest)
                return rest;
        }
        return null;
    }

    internal void Play(Clock clock)
    {
        var count = running.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var tween = running[i];
            if (!tween.HasEnded && Play(tween, clock))
                running[kept++] = tween;
        }
        running.RemoveRange(kept, count - kept);
    }

    private static bool Play(TweenRun tween, Clock clock)
    {
        try
        {
            return tween.Play(clock);
        }
        catch (Exception exception)
        {
            Log.Error("A tween", exception);
            tween.End(isCompleted: false);
            return false;
        }
    }
}
