namespace Balance;

/// <summary>The keys of the text table, where a table takes the better of two.</summary>
internal static class TextKeys
{
    private static readonly Lazy<HashSet<string>> All =
        new(() => [.. File.ReadLines(Path.Combine(Content.Folder, "texts", "texts.tsv")).Select(line => line.Split('\t')[0])]);

    public static IEnumerable<string> StartingWith(string start) => All.Value.Where(key => key.StartsWith(start, StringComparison.Ordinal));

    /// <summary>The first of the keys that has a text. When none has, the build asks for the last one.</summary>
    public static string First(params string[] keys) => keys.FirstOrDefault(All.Value.Contains) ?? keys[^1];
}
