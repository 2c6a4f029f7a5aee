using System.Threading.Tasks.Sources;

namespace Engine;

/// <summary>
/// The object behind a <c>ValueTask</c>, which is used again and again so that waiting allocates nothing. The waiting method goes on inside
/// the call that completes it.
/// </summary>
internal abstract class Awaited
{
    private Action<object?>? continuation;
    private object? continuationState;

    /// <summary>The number of the current use, which changes each time.</summary>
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

    /// <summary>Ends the current use when its result is fetched, so that the object can be used again.</summary>
    protected void End(short ofVersion)
    {
        if (ofVersion != Version || !IsCompleted)
            throw new InvalidOperationException("A wait can be awaited only once");
        Version++;
        IsCompleted = false;
    }
}
