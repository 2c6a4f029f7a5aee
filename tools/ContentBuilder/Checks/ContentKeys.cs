namespace ContentBuilder.Checks;

/// <summary>The keys that rows may refer to: other rows, texts, sprites, products of the shop, and templates of the game.</summary>
internal sealed class ContentKeys(string content, ContentTables tables, IEnumerable<string> texts, PlayedGame game)
{
    private const string Greyed = "_B"; // the ending for the grey look of a sprite

    private readonly Dictionary<Type, IReadOnlySet<int>> ids = [];

    public PlayedGame Game => game;

    public IReadOnlySet<string> Texts { get; } = texts.ToHashSet();

    public IReadOnlySet<string> Sprites { get; } = Directory.EnumerateFiles(Path.Combine(content, "sprites"), "*.svg", SearchOption.AllDirectories)
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content, "sprites"), file), null).Replace('\\', '/'))
        .SelectMany(name => new[] { name, name + Greyed })
        .ToHashSet();

    public IReadOnlySet<string> Products { get; } = tables.Get<RowStoreProduct>().Select(entry => entry.Row.Pid).ToHashSet();

    /// <summary>The keys of all rows of a type, which are their first fields.</summary>
    public IReadOnlySet<int> Ids<TRow>()
        where TRow : struct, ITableRow
    {
        if (!ids.TryGetValue(typeof(TRow), out var known))
        {
            var key = Sources.RowFields.Of(typeof(TRow)).First();
            ids[typeof(TRow)] = known = tables.Get<TRow>().Select(entry => (int)key.GetValue(entry.Row)!).ToHashSet();
        }
        return known;
    }

    /// <summary>A name for a row such as "Id 12", from its first field.</summary>
    public static string Describe<TRow>(TRow row)
        where TRow : struct, ITableRow
    {
        var key = Sources.RowFields.Of(typeof(TRow)).First();
        return $"{key.Name} {key.GetValue(row)}";
    }
}
