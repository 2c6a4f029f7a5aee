using Engine;

namespace Sdk.Logs;

/// <summary>What has happened to the logs since the start, for testers.</summary>
public static class QelCommonLogStats
{
    public static long Accepted { get; set; }

    /// <summary>Logs that the collector has refused one by one.</summary>
    public static long Rejected { get; set; }

    /// <summary>Logs dropped because the collector has refused the whole request.</summary>
    public static long Dropped { get; set; }

    /// <summary>Logs dropped because too many were waiting.</summary>
    public static long Overflowed { get; set; }

    public static long Retries { get; set; }

    public static DateTime? LastResponseAt { get; set; }

    public static string LastResponse { get; set; } = "";

    public static void RecordReply(int status, int accepted, int refused, string text)
    {
        Note(status, text);
        Accepted += Math.Max(0, accepted);
        Rejected += Math.Max(0, refused);
    }

    public static void RecordRefused(int status, int count, string text)
    {
        Note(status, text);
        Dropped += count;
    }

    public static void RecordFailure(int status, string error)
    {
        Note(status, error);
        Retries++;
    }

    public static void AddOverflowed(int count) => Overflowed += count;

    internal static void Reset() =>
        (Accepted, Rejected, Dropped, Overflowed, Retries, LastResponseAt, LastResponse) = (0, 0, 0, 0, 0, null, "");

    private static void Note(int status, string text) =>
        (LastResponseAt, LastResponse) = (Runtime.Current.Clock.UtcNow, $"HTTP {status} {text}".Trim());
}
