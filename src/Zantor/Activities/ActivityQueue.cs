namespace Zantor.Activities;

/// <summary>
/// Runs activities one after another: each enters when the one before has left and is back in its pool. One that fails
/// is logged and dropped, and the next has its turn.
/// </summary>
/// <param name="onFailure">Told after an activity could not enter or leave.</param>
public sealed class ActivityQueue(Action<Activity>? onFailure = null) : FrameworkObject
{
    private readonly Queue<Activity> activities = [];
    private bool isIdle = true;

    /// <summary>True while nothing runs.</summary>
    public bool IsIdle() => isIdle;

    /// <summary>The one that runs, also while it leaves.</summary>
    public Activity? GetCurrent() => activities.TryPeek(out var current) ? current : null;

    /// <summary>Puts the activity at the end. In an idle queue it has begun to enter when this returns.</summary>
    public void Push(Activity activity)
    {
        activity.MakesWay = false;
        activities.Enqueue(activity);
        if (IsIdle())
            OnProcess().Forget();
    }

    /// <summary>Puts the activity at the end and asks all before it to make way: it is the one that stays.</summary>
    public void Replace(Activity activity)
    {
        GetCurrent()?.Finish();
        foreach (var earlier in activities)
            earlier.MakesWay = true;
        Push(activity);
    }

    /// <summary>Finishes the one that runs and drops those that wait; the queue is idle when the first has left.</summary>
    public void Clear()
    {
        if (!activities.TryDequeue(out var running))
            return;
        running.Finish();
        while (activities.TryDequeue(out var waiting))
            GetFramework().ClassObjectFactory.Restore(waiting);
    }

    private async Task OnProcess()
    {
        SetIdle(false);
        while (activities.TryPeek(out var activity))
        {
            var failed = !await Try(activity, activity.Process);
            if (GetCurrent() == activity)
                activities.Dequeue();
            await Try(activity, () => GiveBack(activity, failed));
        }
        SetIdle(true);
    }

    private Task GiveBack(Activity activity, bool failed)
    {
        GetFramework().ClassObjectFactory.Restore(activity);
        if (failed)
            onFailure?.Invoke(activity);
        return Task.CompletedTask;
    }

    // Whatever fails, the next activity must have its turn.
    private static async Task<bool> Try(Activity activity, Func<Task> step)
    {
        try
        {
            await step();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"{activity.GetType().Name} had to end", exception);
            return false;
        }
    }

    private void SetIdle(bool idle) => isIdle = idle;
}
