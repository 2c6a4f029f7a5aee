using System.Globalization;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Everything that is wrong with the content, in the form that builds and editors show as errors.</summary>
internal sealed class Faults
{
    private static readonly Regex Placed = new(@"^(?<file>[^\n]+?):(?<line>\d+): (?<what>.+)$", RegexOptions.Singleline);
    private static readonly Regex Quoted = new("'(?<name>[^']+)'");
    private readonly SortedSet<(string File, int Line, string Text)> all = [];

    public int Count => all.Count;

    public void Add(Place place, string text) => all.Add((place.File, place.Line, text));

    /// <summary>
    /// Takes what the game complains of. Most of that begins with its place, which may lie in another file: views hold others.
    /// What has none is left out if somebody who knew the place has said it already.
    /// </summary>
    public void Add(string file, string complaint)
    {
        if (Placed.Match(complaint) is { Success: true, Groups: var parts })
            Add(new Place(Path.Combine(Path.GetDirectoryName(file)!, parts["file"].Value), int.Parse(parts["line"].ValueSpan, CultureInfo.InvariantCulture)), parts["what"].Value);
        else if (!all.Any(fault => fault.Text.Equals(complaint, StringComparison.OrdinalIgnoreCase)))
            Add(new Place(file, FindLine(file, Quoted.Match(complaint).Groups["name"].Value)), complaint);
    }

    public void Print()
    {
        foreach (var (file, line, text) in all)
            Console.WriteLine($"{file}({line}): error CONTENT: {text}");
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
}
