namespace Zantor;

/// <summary>The cancellation of one object's routines: made when first asked for, and anew after each cancellation.</summary>
internal struct TaskOwner
{
    private CancellationTokenSource? source;

    public CancellationToken GetToken() => (source ??= new CancellationTokenSource()).Token;

    public void Cancel()
    {
        var cancelled = source;
        source = null;   // first, because whoever is cancelled may ask for a new token at once
        cancelled?.Cancel();
        cancelled?.Dispose();
    }
}
