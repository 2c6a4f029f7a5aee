namespace Engine.Storage;

/// <summary>How much a disk still takes.</summary>
internal static class DiskRoom
{
    /// <summary>What caches leave to the player's save and to his other programs.</summary>
    public static long Reserve { get; set; } = 100 << 20;

    /// <summary>Whether files that only save time may grow there.</summary>
    public static bool IsForCaches(string path) => FreeAt(path) > Reserve;

    /// <summary>In bytes. What cannot be told counts as plenty, as on a drive of the network.</summary>
    public static long FreeAt(string path)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(path)).AvailableFreeSpace;
        }
        catch (Exception unknown) when (unknown is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return long.MaxValue;
        }
    }
}
