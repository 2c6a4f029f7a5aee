using System.Collections.Concurrent;

namespace Zantor.Tables;

/// <summary>The rows of one type, for code that does not know the type.</summary>
internal abstract class RowList
{
    public static RowList Make(Type rowType, Array rows) => (RowList)Activator.CreateInstance(typeof(RowList<>).MakeGenericType(rowType), rows)!;

    /// <summary>Returns these rows followed by the others.</summary>
    public abstract RowList With(RowList more);
}

/// <summary>The rows of one type, with the indexes that look-ups need. Several stores can share them.</summary>
internal sealed class RowList<TRow>(TRow[] rows) : RowList
    where TRow : struct, ITableRow
{
    private readonly ConcurrentDictionary<object, object> indexes = [];   // concurrent, because indexes are also made in the background
    private readonly TRow[] rows = rows;

    public int Count => rows.Length;

    public TRow this[int position] => rows[position];

    public override RowList With(RowList more) => new RowList<TRow>([.. rows, .. ((RowList<TRow>)more).rows]);

    public RowIndex<TKey> GetIndex<TKey>(RowKey<TRow, TKey> key)
        where TKey : notnull
    {
        if (!indexes.TryGetValue(key, out var index))
            indexes[key] = index = MakeIndex(key);
        return (RowIndex<TKey>)index;
    }

    private RowIndex<TKey> MakeIndex<TKey>(RowKey<TRow, TKey> key)
        where TKey : notnull => new(rows.Length, position => key.Read(rows[position]));
}

/// <summary>
/// Finds rows by a key. For each value of the key it stores the position of the first row, and for each row the position of the next one with the same value.
/// Rows whose key is null cannot be found.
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
