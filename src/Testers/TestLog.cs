using System.Globalization;
using Engine;

namespace Testers;

/// <summary>The log of a panel, each line with its time. The lines also go to the engine's log.</summary>
/// <param name="tag">the beginning of each line in the engine's log</param>
/// <param name="newestFirst">false to add new lines at the end</param>
/// <param name="most">how many lines are kept</param>
internal sealed class TestLog(string tag, bool newestFirst = true, int most = int.MaxValue)
{
    private readonly List<string> lines = [];

    public IReadOnlyList<string> Lines => lines;

    public string Text { get; private set; } = "";

    public void Write(string message)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"[{Runtime.Current.Clock.UtcNow.ToLocalTime():HH:mm:ss}] {message}");
        lines.Insert(newestFirst ? 0 : lines.Count, line);
        if (lines.Count > most)
            lines.RemoveAt(newestFirst ? most : 0);
        Text = string.Join('\n', lines);
        Log.Info($"{tag} {message}");
    }

    public void Clear()
    {
        lines.Clear();
        Text = "";
    }
}
