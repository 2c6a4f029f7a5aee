namespace Engine.Storage;

internal static class DiskRoom
{
    /// <summary>The bytes that caches leave free for the player's save and for other programs.</summary>
    public static long Reserve { get; set; } = 100 << 20;

    /// <summary>Whether there is room for files that only save time.</summary>
    public static bool IsForCaches(string path) => FreeAt(path) > Reserve;

    /// <summary>The free bytes on the disk of a path. When the system cannot tell, as for a network drive, plenty is assumed.</summary>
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
