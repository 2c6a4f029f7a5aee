using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Game.Start;

namespace ContentBuilder.Checks;

/// <summary>
/// The game without a window. It builds each piece of the content as it does when somebody plays, and whatever it complains of
/// is a fault of that piece.
/// </summary>
internal sealed partial class PlayedGame : IDisposable
{
    private readonly Faults faults;
    private readonly List<string> complaints = [];
    private readonly Dictionary<string, string?> templates = [];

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
        {
            var (place, text) = FindPlace(file, complaint);
            if (!faults.Mention(text)) // else it comes from a piece of which this one is made
                faults.Add(place, text);
        }
    }

    /// <summary>What is wrong with the template that a table or the code names; null when it can be built.</summary>
    public string? FindTemplateFault(string key)
    {
        if (templates.TryGetValue(key, out var known))
            return known;
        Entity? built = null;
        var complaint = Hear(() => built = Runtime.Assets.TryBuild(key)).FirstOrDefault();
        return templates[key] = complaint ?? (built == null ? $"there is no template '{key}'" : null);
    }

    /// <summary>Null when there is no such template.</summary>
    public Entity? BuildTemplate(string key)
    {
        Entity? built = null;
        Hear(() => built = Runtime.Assets.TryBuild(key));
        return built;
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Runtime.Dispose();
    }

    private string[] Hear(Action build)
    {
        complaints.Clear();
        try
        {
            build();
        }
        catch (Exception exception) // whatever it is, the player would meet it too
        {
            complaints.Add(exception.Message);
        }
        return [.. complaints];
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            complaints.Add(entry.Message);
    }

    /// <summary>Most complaints begin with their place, which may lie in another file: views hold others.</summary>
    private static (Place Place, string Text) FindPlace(string file, string complaint)
    {
        if (Placed().Match(complaint) is not { Success: true, Groups: var parts })
            return (new Place(file, FindLine(file, Quoted().Match(complaint).Groups["name"].Value)), complaint);
        var line = int.Parse(parts["line"].ValueSpan, CultureInfo.InvariantCulture);
        return (new Place(Path.Combine(Path.GetDirectoryName(file)!, parts["file"].Value), line), parts["what"].Value);
    }

    /// <summary>The line that names something, or what the game has made the name of: "crypt" for "map/entrance-crypt-open".</summary>
    private static int FindLine(string file, string name)
    {
        var longest = (Length: 0, Line: 1);
        foreach (var (index, line) in File.ReadLines(file).Index())
        {
            foreach (var word in line.Split([' ', '"'], StringSplitOptions.RemoveEmptyEntries))
            {
                if (word.Length > longest.Length && name.Contains(word, StringComparison.Ordinal))
                    longest = (word.Length, index + 1);
            }
        }
        return longest.Line;
    }

    [GeneratedRegex(@"^(?<file>[^\n]+?):(?<line>\d+): (?<what>.+)$", RegexOptions.Singleline)]
    private static partial Regex Placed();

    [GeneratedRegex("'(?<name>[^']+)'")]
    private static partial Regex Quoted();
}
