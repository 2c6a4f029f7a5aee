namespace Engine;

/// <summary>Takes a callback out of its field before it is called, so that it is called only once and may already set the next one.</summary>
public static class Once
{
    public static void Call(ref Action? callback) => Take(ref callback)?.Invoke();

    /// <summary>Clears the field and returns the callback that it held.</summary>
    public static T? Take<T>(ref T? callback)
        where T : Delegate
    {
        var taken = callback;
        callback = null;
        return taken;
    }
}
