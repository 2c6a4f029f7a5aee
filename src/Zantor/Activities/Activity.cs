namespace Zantor.Activities;

/// <summary>A part of the game that is entered, updated once a frame until it is finished, and then left: a mode or a page. Each runs only once.</summary>
public abstract class Activity : FrameworkObject
{
    private bool isFinished = true;

    /// <summary>Set while the activity waits in a queue and another one has already been chosen to replace it. It then finishes as soon as it has entered.</summary>
    internal bool MakesWay { get; set; }

    public bool IsFinished() => isFinished;

    /// <summary>Asks the activity to leave at its next update.</summary>
    public void Finish() => SetFinished(true);

    /// <summary>Runs the activity from entering to leaving. If it cannot enter, it leaves all the same and the task fails.</summary>
    public async Task Process()
    {
        SetFinished(false);
        try
        {
            await OnEnter();
        }
        catch
        {
            SetFinished(true);
            await LeaveAfterFailure();
            throw;
        }
        if (MakesWay)
            Finish();
        else if (!IsFinished())
            OnEntered();
        await Update();
        SetFinished(true);
        await OnLeave();
    }

    protected abstract Task OnEnter();

    /// <summary>Called when the activity has entered and is not replaced at once.</summary>
    protected virtual void OnEntered() { }

    protected abstract void OnUpdate(float deltaTime);

    protected abstract Task OnLeave();

    private async Task Update()
    {
        var failedBefore = false;
        try
        {
            await Wait.Until(IsOver, GetCancellationToken());
        }
        catch (OperationCanceledException)
        {
            // A cancelled activity has ended like any other, and still has to leave.
        }

        bool IsOver()
        {
            if (IsFinished())
                return true;
            try
            {
                OnUpdate(Runtime.Current.Clock.FrameTime);
                failedBefore = false;
            }
            catch (Exception exception)
            {
                // An update that fails is logged only once, not in every frame, and the activity goes on.
                if (!failedBefore)
                    Log.Error($"The update of {GetType().Name}", exception);
                failedBefore = true;
            }
            return false;
        }
    }

    private async Task LeaveAfterFailure()
    {
        try
        {
            await OnLeave();
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} could not enter, and leaving it", exception);
        }
    }

    private void SetFinished(bool finished) => isFinished = finished;
}
