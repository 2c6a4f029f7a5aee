namespace Zantor.Activities;

/// <summary>A stretch of the game that is entered, updated once a frame until it is finished, and left: a mode or a page.</summary>
public abstract class Activity : FrameworkObject
{
    private bool isFinished = true;

    /// <summary>Set while it waits in a queue and another is to take its place as soon as it has entered.</summary>
    internal bool MakesWay { get; set; }

    public bool IsFinished() => isFinished;

    /// <summary>Asks it to leave; it does so at its next update.</summary>
    public void Finish() => SetFinished(true);

    /// <summary>Runs it from entering to leaving. When it cannot enter, it leaves all the same and the task fails.</summary>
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

    /// <summary>It is there, and stays.</summary>
    protected virtual void OnEntered() { }

    protected abstract void OnUpdate(float deltaTime);

    protected abstract Task OnLeave();

    private async Task Update()
    {
        var failedBefore = false;
        while (!IsFinished())
        {
            try
            {
                OnUpdate(Runtime.Current.Clock.FrameTime);
                failedBefore = false;
            }
            catch (Exception exception)
            {
                // A bad frame takes neither the page away from the player nor fills the log.
                if (!failedBefore)
                    Log.Error($"The update of {GetType().Name}", exception);
                failedBefore = true;
            }
            try
            {
                await Wait.NextFrame(GetCancellationToken());
            }
            catch (OperationCanceledException)
            {
                return;   // whoever cancels its tasks ends it, and it still has to leave
            }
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
