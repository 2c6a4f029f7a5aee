namespace Zantor;

/// <summary>Cancels the routines of one object. The token source is created when it is first needed, and again after each cancellation.</summary>
internal struct TaskOwner
{
    private const int SourcesOfMode = 1000;

    private static readonly Stack<CancellationTokenSource> newSources = [];   // prepared in advance, because every flying coin needs one

    private CancellationTokenSource? source;

    /// <summary>Prepares as many sources as the next mode will need, before play begins.</summary>
    public static void Reserve()
    {
        while (newSources.Count < SourcesOfMode)
            newSources.Push(new CancellationTokenSource());
    }

    public CancellationToken GetToken() => (source ??= newSources.TryPop(out var ready) ? ready : new CancellationTokenSource()).Token;

    public void Cancel()
    {
        var cancelled = source;
        source = null;   // first, because a cancelled routine may ask for a new token at once
        cancelled?.Cancel();
        cancelled?.Dispose();
    }
}
