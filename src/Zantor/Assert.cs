using System.Diagnostics;

namespace Zantor;

/// <summary>States in the code what the programmer assumes. Tests and builds for testers report where that is wrong; builds for players do not ask.</summary>
public static class Assert
{
    [Conditional("DEV_BUILD")]
    public static void IsTrue(bool condition, string message) => IsTrueWithContext(condition, message, null);

    [Conditional("DEV_BUILD")]
    public static void IsTrueWithContext(bool condition, string message, Component? context)
    {
        if (!condition)
            Log.Error(context.Exists() ? $"{context.Entity.Name}: {message}" : message);
    }
}
