using System.Globalization;
using System.Text;
using Engine;

namespace Sdk.Logs.Testing;

/// <summary>The last lines of the engine's log, written by any thread.</summary>
internal sealed class CapturedLines
{
    private const int Most = 400;
    private const int LongestLine = 2000;

    private readonly Lock linesLock = new();
    private readonly List<LogLine> lines = [];
    private bool hasNewLines;

    public void Add(LogEntry entry)
    {
        var level = entry.Level switch { LogLevel.Error => "E", LogLevel.Warning => "W", _ => "I" };
        var text = string.Create(CultureInfo.InvariantCulture, $"{Runtime.Current.Clock.UtcNow.ToLocalTime():HH:mm:ss} {level} {entry.Message}");
        if (text.Length > LongestLine)
            text = text[..LongestLine] + " …(생략)";
        lock (linesLock)
        {
            lines.Add(new LogLine(entry.Level, text, entry.Message.StartsWith(QelCommonLog.Tag, StringComparison.Ordinal)));
            if (lines.Count > Most)
                lines.RemoveRange(0, lines.Count - Most);
            hasNewLines = true;
        }
    }

    public void Clear()
    {
        lock (linesLock)
            lines.Clear();
    }

    /// <summary>Copies the lines, and returns whether there are new ones since the last call.</summary>
    public bool Read(List<LogLine> snapshot, bool sdkOnly)
    {
        snapshot.Clear();
        lock (linesLock)
        {
            foreach (var line in lines)
            {
                if (line.IsSdk || !sdkOnly)
                    snapshot.Add(line);
            }
            var isNew = hasNewLines;
            hasNewLines = false;
            return isNew;
        }
    }

    public string ToText(bool sdkOnly)
    {
        var text = new StringBuilder();
        lock (linesLock)
        {
            foreach (var line in lines.Where(line => line.IsSdk || !sdkOnly))
                text.AppendLine(line.Text);
        }
        return text.ToString();
    }
}

/// <param name="Type">the level of the line</param>
/// <param name="Text">the line with its time and level</param>
/// <param name="IsSdk">whether the common log has written the line</param>
internal readonly record struct LogLine(LogLevel Type, string Text, bool IsSdk);
