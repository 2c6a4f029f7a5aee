namespace Zantor;

/// <summary>States in the code what the programmer assumes. The methods do nothing, so nothing is checked.</summary>
public static class Assert
{
    public static void IsTrue(bool condition, string message) { }

    public static void IsTrueWithContext(bool condition, string message, Component context) { }
}
