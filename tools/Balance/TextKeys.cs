namespace Balance;

/// <summary>The keys of the text table, for tables that use the first existing one of several.</summary>
internal static class TextKeys
{
    private static readonly Lazy<HashSet<string>> all =
        new(() => [.. File.ReadLines(Path.Combine(Content.Folder, "texts", "texts.tsv")).Select(line => line.Split('\t')[0])]);

    public static IEnumerable<string> StartingWith(string start) => all.Value.Where(key => key.StartsWith(start, StringComparison.Ordinal));

    /// <summary>The first key that has a text. When none has, returns the last one, which the build then reports as missing.</summary>
    public static string First(params string[] keys) => keys.FirstOrDefault(all.Value.Contains) ?? keys[^1];
}
