using System.Globalization;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>All faults in the content, printed in a form that builds and editors show as errors.</summary>
internal sealed class Faults
{
    private static readonly Regex placed = new(@"^(?<file>[^\n]+?):(?<line>\d+): (?<what>.+)$", RegexOptions.Singleline);
    private static readonly Regex quoted = new("'(?<name>[^']+)'");
    private readonly SortedSet<(string File, int Line, string Text)> all = [];

    public int Count => all.Count;

    public void Add(Place place, string text) => all.Add((place.File, place.Line, text));

    /// <summary>
    /// Adds an error that the game has logged. Most begin with their place, which may be in another file, because views contain others. An
    /// error without a place is dropped when another one has already named the place.
    /// </summary>
    public void Add(string file, string complaint)
    {
        if (placed.Match(complaint) is { Success: true, Groups: var parts })
            Add(new Place(Path.Combine(Path.GetDirectoryName(file)!, parts["file"].Value), int.Parse(parts["line"].ValueSpan, CultureInfo.InvariantCulture)), parts["what"].Value);
        else if (!all.Any(fault => fault.Text.Equals(complaint, StringComparison.OrdinalIgnoreCase)))
            Add(new Place(file, FindLine(file, quoted.Match(complaint).Groups["name"].Value)), complaint);
    }

    public void Print()
    {
        foreach (var (file, line, text) in all)
            Console.WriteLine($"{file}({line}): error CONTENT: {text}");
    }

    /// <summary>The line of a file with a name, or with the part of it from which the game has made the name: "crypt" for "map/entrance-crypt-open".</summary>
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
