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

    /// <summary>Does with a file what the game does. False when the game complains.</summary>
    public bool Try(string file, Action build)
    {
        var heard = Hear(build);
        foreach (var complaint in heard)
            faults.Add(file, complaint);
        return heard.Length == 0;
    }

    /// <summary>Builds what tables, maps or code name by a key, once. The fault says why it cannot be had as it should.</summary>
    public (Entity? Built, string? Fault) Build(string key)
    {
        if (templates.TryGetValue(key, out var known))
            return known;
        Entity? built = null;
        var complaint = Hear(() => built = Runtime.Assets.TryBuild(key)).FirstOrDefault();
        complaint ??= built == null ? $"there is no template '{key}'" : null;
        templates[key] = (built, complaint);   // it may lead back to itself
        return templates[key] = (built, complaint ?? FindMissing(built!));
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Runtime.Dispose();
    }

    /// <summary>What a template takes from a pool later on, such as the fire that a shot leaves, it knows by a key in a field.</summary>
    private string? FindMissing(Entity template) => template.GetAllInChildren<Component>(includeInactive: true)
        .SelectMany(part => part.GetType().GetFields().Where(field => field.FieldType == typeof(string) && field.Name.EndsWith("Path", StringComparison.Ordinal)).Select(field => (string?)field.GetValue(part)))
        .Select(key => string.IsNullOrEmpty(key) ? null : Build(key).Fault).FirstOrDefault(fault => fault != null);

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
        if (entry.Level != LogLevel.Info && !entry.Message.StartsWith("The sound \"", StringComparison.Ordinal)) // Sounds tells those, with their place
            complaints.Add(entry.Message);
    }
}
