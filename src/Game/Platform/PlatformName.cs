namespace Game.Platform;

/// <summary>The name of this device's platform in documents that other devices read.</summary>
public static class PlatformName
{
    public static string Current { get; } =
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
}
