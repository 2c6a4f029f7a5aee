namespace Zantor;

/// <summary>Cancels the routines of one object. The token source is created when it is first needed, and again after each cancellation.</summary>
internal struct TaskOwner
{
    private CancellationTokenSource? source;

    public CancellationToken GetToken() => (source ??= new CancellationTokenSource()).Token;

    public void Cancel()
    {
        var cancelled = source;
        source = null;   // removed before the cancellation, because a cancelled routine may ask for a new token at once
        cancelled?.Cancel();
        cancelled?.Dispose();
    }
}
