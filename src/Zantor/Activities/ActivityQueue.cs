namespace Zantor.Activities;

/// <summary>
/// Runs activities one after another: each enters when the one before has left. An activity that fails is logged and dropped, and the next
/// one enters.
/// </summary>
/// <param name="onFailure">called after an activity could not enter or leave</param>
public sealed class ActivityQueue(Action<Activity>? onFailure = null) : FrameworkObject
{
    private readonly Queue<Activity> activities = [];
    private bool isIdle = true;

    public bool IsIdle() => isIdle;

    /// <summary>The activity that runs or is leaving.</summary>
    public Activity? GetCurrent() => activities.TryPeek(out var current) ? current : null;

    /// <summary>Adds an activity at the end. In an idle queue it starts entering before this returns.</summary>
    public void Push(Activity activity)
    {
        activities.Enqueue(activity);
        if (IsIdle())
            OnProcess().Forget();
    }

    /// <summary>Adds an activity at the end and finishes all before it, so that this one stays.</summary>
    public void Replace(Activity activity)
    {
        GetCurrent()?.Finish();
        foreach (var earlier in activities)
            earlier.MakesWay = true;
        Push(activity);
    }

    /// <summary>Finishes the running activity and drops those that wait. The queue is idle once the running one has left.</summary>
    public void Clear()
    {
        GetCurrent()?.Finish();
        activities.Clear();
    }

    private async Task OnProcess()
    {
        SetIdle(false);
        while (activities.TryPeek(out var activity))
        {
            var failed = !await Try(activity, activity.Process);
            if (GetCurrent() == activity)
                activities.Dequeue();
            await Try(activity, () => End(activity, failed));
        }
        SetIdle(true);
    }

    private Task End(Activity activity, bool failed)
    {
        activity.Dispose();
        if (failed)
            onFailure?.Invoke(activity);
        return Task.CompletedTask;
    }

    // Logs the failure of a step, so that the next activity can enter.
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
