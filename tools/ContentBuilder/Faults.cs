namespace ContentBuilder;

/// <summary>Everything that is wrong with the content, in the form that builds and editors show as errors.</summary>
internal sealed class Faults
{
    private readonly SortedSet<(string File, int Line, string Text)> all = [];

    public int Count => all.Count;

    public void Add(Place place, string text) => all.Add((place.File, place.Line, text));

    /// <summary>Somebody who knew the place has said it already.</summary>
    public bool Mention(string text) => all.Any(fault => fault.Text.Equals(text, StringComparison.OrdinalIgnoreCase));

    public void Print()
    {
        foreach (var (file, line, text) in all)
            Console.WriteLine($"{file}({line}): error CONTENT: {text}");
    }
}
