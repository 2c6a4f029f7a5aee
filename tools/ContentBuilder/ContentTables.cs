using Zantor.Files;

namespace ContentBuilder;

/// <summary>All tables as the game will read them.</summary>
internal sealed class ContentTables
{
    private readonly Dictionary<string, SourceTable> files = [];
    private readonly Dictionary<Type, object> rows = [];

    public IEnumerable<SourceTable> Files => files.Values;

    public void Add(SourceTable table) => files.Add(table.Key, table);

    /// <summary>The rows of a type from all its files, in the order in which the game finds them.</summary>
    public IReadOnlyList<Entry<TRow>> Get<TRow>()
        where TRow : struct, ITableRow
    {
        if (rows.TryGetValue(typeof(TRow), out var known))
            return (IReadOnlyList<Entry<TRow>>)known;
        var read = new List<Entry<TRow>>();
        foreach (var file in TableCatalogue.Files.Where(file => file.RowType == typeof(TRow)))
        {
            var table = files[file.Key];
            var inFile = (TRow[])new RowJson(typeof(TRow)).Read(table.Json)!;
            for (var i = 0; i < inFile.Length; i++)
                read.Add(new Entry<TRow>(inFile[i], table.Places[i]));
        }
        rows.Add(typeof(TRow), read);
        return read;
    }
}

/// <summary>A class, for most of the time goes into compiling: lists and queries of classes are compiled already.</summary>
internal sealed record Entry<TRow>(TRow Row, Place Place);
