using Zantor.Files;

namespace ContentBuilder;

/// <summary>All tables in the form in which the game will read them.</summary>
internal sealed class ContentTables
{
    private readonly Dictionary<string, SourceTable> files = [];
    private readonly Dictionary<Type, object> rows = [];

    public IEnumerable<SourceTable> Files => files.Values;

    public void Add(SourceTable table) => files.Add(table.Key, table);

    /// <summary>The rows of a type from all its files, in the order in which the game reads them.</summary>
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

/// <summary>
/// A row with its place. A class, because generic code for a struct would have to be compiled for each row type, which takes most of the time.
/// </summary>
internal sealed record Entry<TRow>(TRow Row, Place Place);
