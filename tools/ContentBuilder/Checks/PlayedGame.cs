using Engine;
using Game.Start;

namespace ContentBuilder.Checks;

/// <summary>
/// The game without a window. It builds each piece of the content as it does when somebody plays, and whatever it complains of
/// is a fault of that piece.
/// </summary>
internal sealed class PlayedGame : IDisposable
{
    private readonly Faults faults;
    private readonly List<string> complaints = [];
    private readonly Dictionary<string, (Entity? Built, string? Fault)> templates = [];

    public PlayedGame(string content, Faults faults)
    {
        this.faults = faults;
        Runtime = new Runtime(new RuntimeOptions { ContentFolder = content });
        GameAssets.Register(() => default);
        Log.Written += Listen;
    }

    public Runtime Runtime { get; }

    /// <summary>Does with a file what the game does.</summary>
    public void Try(string file, Action build)
    {
        foreach (var complaint in Hear(build))
            faults.Add(file, complaint);
    }

    /// <summary>Builds what tables, maps or code name by a key, once. The fault says why it cannot be had as it should.</summary>
    public (Entity? Built, string? Fault) Build(string key)
    {
        if (templates.TryGetValue(key, out var known))
            return known;
        Entity? built = null;
        var complaint = Hear(() => built = Runtime.Assets.TryBuild(key)).FirstOrDefault();
        return templates[key] = (built, complaint ?? (built == null ? $"there is no template '{key}'" : null));
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Runtime.Dispose();
    }

    private string[] Hear(Action build)
    {
        var before = complaints.Count; // a room may ask for a template
        try
        {
            build();
        }
        catch (Exception exception) // whatever it is, the player would meet it too
        {
            complaints.Add(exception.Message);
        }
        var heard = complaints[before..].ToArray();
        complaints.RemoveRange(before, heard.Length);
        return heard;
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            complaints.Add(entry.Message);
    }
}
