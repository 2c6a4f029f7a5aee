#pragma warning disable RS0030 // the game has no frame loop yet that could wait
namespace Engine.Storage;

/// <summary>Opens files that another program may lock for a moment. On Windows a virus scanner or a backup does so while it reads them.</summary>
internal static class HeldFile
{
    private const int MostWaits = 20;
    private const int WaitMilliseconds = 25;

    // The error codes for a locked file on Linux, macOS and Windows.
    private static readonly int[] held = [11, 35, unchecked((int)0x80070020)];

    public static bool IsHeld(IOException error) => held.Contains(error.HResult);

    /// <summary>
    /// Opens a file. While another program locks it, tries again for half a second; a program that locks it for longer will not let go of it soon.
    /// </summary>
    public static T Open<T>(Func<T> open)
    {
        for (var waits = 0; ; waits++)
        {
            try
            {
                return open();
            }
            catch (IOException error) when (IsHeld(error) && waits < MostWaits)
            {
                Thread.Sleep(WaitMilliseconds);
            }
        }
    }
}
