using System.Threading.Tasks.Sources;

namespace Engine;

/// <summary>One wait of one routine. Waiters are reused, so that waiting allocates nothing.</summary>
internal sealed class Waiter(Routines routines) : Awaited, IValueTaskSource, IValueTaskSource<bool>
{
    private CancellationToken token;
    private bool conditionMet;
    private Exception? failure;

    private Func<bool>? condition;
    private int framesLeft;
    private double gameTimeDue;
    private double realTimeDue;

    public void Begin(CancellationToken cancellation)
    {
        token = cancellation;
        (conditionMet, failure) = (false, null);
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

    public ValueTaskSourceStatus GetStatus(short ofVersion) =>
        !IsCompleted ? ValueTaskSourceStatus.Pending
        : token.IsCancellationRequested ? ValueTaskSourceStatus.Canceled
        : failure != null ? ValueTaskSourceStatus.Faulted
        : ValueTaskSourceStatus.Succeeded;

    void IValueTaskSource.GetResult(short ofVersion) => GetResult(ofVersion);

    public bool GetResult(short ofVersion)
    {
        End(ofVersion);
        var (met, error, cancellation) = (conditionMet, failure, token);
        (condition, failure, token) = (null, null, default);
        routines.Recycle(this);
        cancellation.ThrowIfCancellationRequested();
        return error == null ? met : throw new InvalidOperationException("The awaited condition failed", error);
    }
}
