namespace Zantor;

/// <summary>The cancellation of one object's routines: made when first asked for, and anew after each cancellation.</summary>
internal struct TaskOwner
{
    private const int SourcesOfMode = 1000;

    private static readonly Stack<CancellationTokenSource> newSources = [];   // each coin that flies needs one

    private CancellationTokenSource? source;

    /// <summary>Makes ready what the next mode will use up, as long as nobody plays.</summary>
    public static void Reserve()
    {
        while (newSources.Count < SourcesOfMode)
            newSources.Push(new CancellationTokenSource());
    }

    public CancellationToken GetToken() => (source ??= newSources.TryPop(out var ready) ? ready : new CancellationTokenSource()).Token;

    public void Cancel()
    {
        var cancelled = source;
        source = null;   // first, because whoever is cancelled may ask for a new token at once
        cancelled?.Cancel();
        cancelled?.Dispose();
    }
}
