using System.Threading.Tasks.Sources;

namespace Engine;

/// <summary>
/// What a <c>ValueTask</c> waits for, used again and again, so that waiting costs no memory. Whoever waits goes on inside the call
/// that completes it.
/// </summary>
internal abstract class Awaited
{
    private Action<object?>? continuation;
    private object? continuationState;

    /// <summary>Another one after each use.</summary>
    public short Version { get; private set; }

    protected bool IsCompleted { get; private set; }

    public void Complete()
    {
        IsCompleted = true;
        var (next, state) = (continuation, continuationState);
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

    public void OnCompleted(Action<object?> next, object? state, short ofVersion, ValueTaskSourceOnCompletedFlags flags)
    {
        if (ofVersion != Version)
            throw new InvalidOperationException("A wait can be awaited only once");
        if (IsCompleted)
            next(state);
        else
            (continuation, continuationState) = (next, state);
    }

    /// <summary>Its result is fetched, once; then it may be used anew.</summary>
    protected void End(short ofVersion)
    {
        if (ofVersion != Version || !IsCompleted)
            throw new InvalidOperationException("A wait can be awaited only once");
        Version++;
        IsCompleted = false;
    }
}
