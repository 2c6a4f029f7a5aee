namespace Engine;

/// <summary>For callbacks that count for one time only. Whoever is called may well ask for the next time.</summary>
public static class Once
{
    public static void Call(ref Action? callback) => Take(ref callback)?.Invoke();

    /// <summary>The callback, which is forgotten by then.</summary>
    public static T? Take<T>(ref T? callback)
        where T : Delegate
    {
        var taken = callback;
        callback = null;
        return taken;
    }
}
