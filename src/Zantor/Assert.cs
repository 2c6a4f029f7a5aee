namespace Zantor;

/// <summary>States assumptions of the code for its readers. Nothing is checked.</summary>
public static class Assert
{
    public static void IsTrue(bool condition, string message) { }

    public static void IsTrueWithContext(bool condition, string message, Component context) { }
}
