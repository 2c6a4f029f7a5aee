#pragma warning disable RS0030 // the game has no frames yet to wait with
namespace Engine.Storage;

/// <summary>
/// Files that another program may hold. On Windows a virus scanner or a backup that looks into one keeps everybody else out, though
/// not for long.
/// </summary>
internal static class HeldFile
{
    private const int MostWaits = 20;
    private const int WaitMilliseconds = 25;

    // How systems say it: Linux, macOS, Windows.
    private static readonly int[] held = [11, 35, unchecked((int)0x80070020)];

    public static bool IsHeld(IOException error) => held.Contains(error.HResult);

    /// <summary>Tries for half a second. Whoever holds the file longer than that is no passer-by.</summary>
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
