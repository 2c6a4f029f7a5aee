using System.Threading.Tasks.Sources;

namespace Engine;

/// <summary>One wait of one routine. Waiters are used again and again, so a wait costs no memory.</summary>
internal sealed class Waiter(Routines routines) : IValueTaskSource, IValueTaskSource<bool>
{
    private short version;
    private Action<object?>? continuation;
    private object? continuationState;
    private CancellationToken token;
    private bool isCompleted;
    private bool conditionMet;
    private Exception? failure;

    private Func<bool>? condition;
    private int framesLeft;
    private double gameTimeDue;
    private double realTimeDue;

    public short Version => version;

    public void Begin(CancellationToken cancellation)
    {
        token = cancellation;
        (isCompleted, conditionMet, failure) = (false, false, null);
        (condition, framesLeft, gameTimeDue, realTimeDue) = (null, 1, double.NaN, double.NaN);
    }

    public Waiter Frames(int count)
    {
        framesLeft = Math.Max(1, count);
        return this;
    }

    public Waiter GameSeconds(double seconds)
    {
        gameTimeDue = Runtime.Current.Clock.GameTime + seconds;
        return this;
    }

    public Waiter RealSeconds(double seconds)
    {
        realTimeDue = Runtime.Current.Clock.RealTime + seconds;
        return this;
    }

    public Waiter Until(Func<bool> test)
    {
        condition = test;
        return this;
    }

    public bool IsDue()
    {
        if (token.IsCancellationRequested)
            return true;
        if (--framesLeft > 0)
            return false;
        if (condition != null)
        {
            try
            {
                conditionMet = condition();
            }
            catch (Exception exception)
            {
                failure = exception;
                return true;
            }
            return conditionMet || Runtime.Current.Clock.RealTime >= realTimeDue;
        }
        if (!double.IsNaN(gameTimeDue))
            return Runtime.Current.Clock.GameTime >= gameTimeDue;
        return double.IsNaN(realTimeDue) || Runtime.Current.Clock.RealTime >= realTimeDue;
    }

    public void Complete()
    {
        isCompleted = true;
        var next = continuation;
        var state = continuationState;
        (continuation, continuationState) = (null, null);
        try
        {
            next?.Invoke(state);
        }
        catch (Exception exception)
        {
            Log.Error("A routine", exception);
        }
    }

    public ValueTaskSourceStatus GetStatus(short ofVersion) =>
        !isCompleted ? ValueTaskSourceStatus.Pending
        : token.IsCancellationRequested ? ValueTaskSourceStatus.Canceled
        : failure != null ? ValueTaskSourceStatus.Faulted
        : ValueTaskSourceStatus.Succeeded;

    public void OnCompleted(Action<object?> next, object? state, short ofVersion, ValueTaskSourceOnCompletedFlags flags)
    {
        if (ofVersion != version)
            throw new InvalidOperationException("A wait can be awaited only once");
        if (isCompleted)
        {
            next(state);
            return;
        }
        (continuation, continuationState) = (next, state);
    }

    void IValueTaskSource.GetResult(short ofVersion) => GetResult(ofVersion);

    public bool GetResult(short ofVersion)
    {
        if (ofVersion != version || !isCompleted)
            throw new InvalidOperationException("A wait can be awaited only once");
        var (met, error, cancellation) = (conditionMet, failure, token);
        version++;
        (condition, failure, token) = (null, null, default);
        routines.Recycle(this);
        cancellation.ThrowIfCancellationRequested();
        return error == null ? met : throw new InvalidOperationException("The awaited condition failed", error);
    }
}
