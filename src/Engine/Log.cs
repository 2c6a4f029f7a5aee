namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogEntry(LogLevel Level, string Message, string? StackTrace);

/// <summary>The log of the whole process. Can be written from any thread.</summary>
public static class Log
{
    public static event Action<LogEntry>? Written;

    public static void Info(string message) => Write(LogLevel.Info, message, null);

    public static void Warning(string message) => Write(LogLevel.Warning, message, null);

    public static void Error(string message) => Write(LogLevel.Error, message, null);

    /// <summary>Logs an exception that is not passed on, after a few words about what was tried.</summary>
    public static void Error(string whatFailed, Exception exception) =>
        Write(LogLevel.Error, $"{whatFailed}: {exception.Message}", exception.ToString());

    private static void Write(LogLevel level, string message, string? stackTrace) =>
        Written?.Invoke(new LogEntry(level, message, stackTrace));
}
