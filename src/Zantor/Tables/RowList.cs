namespace Zantor.Tables;

/// <summary>The rows of one type with the indexes that look-ups asked for.</summary>
internal sealed class RowList<TRow>
    where TRow : struct, ITableRow
{
    private readonly List<TRow> rows = [];
    private readonly Dictionary<object, object> indexes = [];

    public int Count => rows.Count;

    public TRow this[int position] => rows[position];

    public void Append(IReadOnlyCollection<TRow> added)
    {
        rows.AddRange(added);
        indexes.Clear();
    }

    public RowIndex<TKey> GetIndex<TKey>(RowKey<TRow, TKey> key)
        where TKey : notnull
    {
        if (indexes.TryGetValue(key, out var known))
            return (RowIndex<TKey>)known;
        var index = new RowIndex<TKey>(rows.Count, position => key.Read(rows[position]));
        indexes.Add(key, index);
        return index;
    }
}

/// <summary>
/// For each value of a key the position of its first row, and for each row the next one with the same value. Rows whose
/// key is an absent text cannot be found.
/// </summary>
internal sealed class RowIndex<TKey>
    where TKey : notnull
{
    public const int None = -1;

    private readonly Dictionary<TKey, int> first;
    private readonly int[] next;

    public RowIndex(int count, Func<int, TKey> readKey)
    {
        first = new Dictionary<TKey, int>(count);
        next = new int[count];
        for (var position = count - 1; position >= 0; position--)
        {
            var key = readKey(position);
            next[position] = FindFirst(key);
            if (key is not null)
                first[key] = position;
        }
    }

    public int FindFirst(TKey? key) => key is not null && first.TryGetValue(key, out var position) ? position : None;

    public int FindNext(int position) => next[position];
}
