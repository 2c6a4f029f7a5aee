namespace Engine;

/// <summary>For callbacks that are called only once. The callback may already set the next one.</summary>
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
