#pragma warning disable RS0030 // the log also goes on while there is no runtime with a clock
using Engine;

namespace Desktop;

/// <summary>
/// Keeps the whole log in a file. The terminal shows what concerns whoever plays, but not what only helps to find a fault, such as the reports of the kits for
/// advertisements and logs. Such entries begin with a tag in brackets.
/// </summary>
internal sealed class LogFile : IDisposable
{
    private const long MostBytes = 5_000_000;   // a larger file is begun anew at the next start

    private readonly TextWriter? writer;

    public LogFile(string path)
    {
        try
        {
            var isFull = new FileInfo(path) is { Exists: true, Length: > MostBytes };
            var options = new FileStreamOptions { Mode = isFull ? FileMode.Create : FileMode.Append, Access = FileAccess.Write, Share = FileShare.ReadWrite };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;   // reports name the player's device
            writer = TextWriter.Synchronized(new StreamWriter(path, options) { AutoFlush = true });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log is not kept: {error.Message}");
        }
        Log.Written += Write;
    }

    public static bool IsForTerminal(in LogEntry entry) => entry.Level != LogLevel.Info || entry.Message is not ['[' or '<', ..];

    public void Dispose()
    {
        Log.Written -= Write;
        Try(() => writer?.Dispose());   // it first writes what had no room before
    }

    private void Write(LogEntry entry) => Try(() => writer?.WriteLine($"{DateTime.Now:s} {entry.StackTrace ?? entry.Message}"));

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (IOException)
        {
            // The disk is full. The game goes on.
        }
    }
}
