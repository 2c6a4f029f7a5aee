namespace Game.Platform;

/// <summary>What this device is called in documents that other devices read.</summary>
public static class PlatformName
{
    public static string Current { get; } =
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
}
