using System.Text.Json;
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
        var read = TableCatalogue.Files.Where(file => file.RowType == typeof(TRow)).Select(file => files[file.Key])
            .SelectMany(table => JsonSerializer.Deserialize<TRow[]>(table.Json, RecordJson.Compact)!.Zip(table.Places, (row, place) => new Entry<TRow>(row, place)))
            .ToList();
        rows.Add(typeof(TRow), read);
        return read;
    }
}

internal readonly record struct Entry<TRow>(TRow Row, Place Place);
