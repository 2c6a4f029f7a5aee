namespace Zantor;

/// <summary>States what the code relies on, for whoever reads it. Nothing is checked or reported.</summary>
public static class Assert
{
    public static void IsTrue(bool condition, string message) { }

    public static void IsTrueWithContext(bool condition, string message, Component context) { }
}
