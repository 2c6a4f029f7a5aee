using Engine;
using Game.Start;

namespace ContentBuilder.Checks;

/// <summary>
/// Runs the game without a window. It builds each piece of content as in a real game, and every error that is logged meanwhile is a fault of that piece.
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

    /// <summary>Runs code of the game for a file, and reports its errors; false when there were any.</summary>
    public bool Try(string file, Action build)
    {
        var heard = Hear(build);
        foreach (var complaint in heard)
            faults.Add(file, complaint);
        return heard.Length == 0;
    }

    /// <summary>Builds what tables, maps or code refer to by a key, and remembers the result. The fault says why that has failed.</summary>
    public (Entity? Built, string? Fault) Build(string key)
    {
        if (templates.TryGetValue(key, out var known))
            return known;
        Entity? built = null;
        var complaint = Hear(() => built = Runtime.Assets.TryBuild(key)).FirstOrDefault();
        complaint ??= built == null ? $"there is no template '{key}'" : null;
        templates[key] = (built, complaint);   // set before looking further, because the template may refer to itself
        return templates[key] = (built, complaint ?? FindMissing(built!));
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Runtime.Dispose();
    }

    /// <summary>Checks the templates that a template takes from a pool later, such as the fire left by a shot. Their keys are in its fields.</summary>
    private string? FindMissing(Entity template) => template.GetAllInChildren<Component>(includeInactive: true)
        .SelectMany(part => part.GetType().GetFields().Where(field => field.FieldType == typeof(string) && field.Name.EndsWith("Path", StringComparison.Ordinal)).Select(field => (string?)field.GetValue(part)))
        .Select(key => string.IsNullOrEmpty(key) ? null : Build(key).Fault).FirstOrDefault(fault => fault != null);

    private string[] Hear(Action build)
    {
        var before = complaints.Count; // building a room may lead to this method again
        try
        {
            build();
        }
        catch (Exception exception) // any exception would also happen while somebody plays
        {
            complaints.Add(exception.Message);
        }
        var heard = complaints[before..].ToArray();
        complaints.RemoveRange(before, heard.Length);
        return heard;
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info && !entry.Message.StartsWith("The sound \"", StringComparison.Ordinal)) // Sounds reports these, with their place
            complaints.Add(entry.Message);
    }
}
