namespace Zantor.Tables;

/// <summary>
/// Looks up rows. Sequences are lazy: each enumeration starts again and uses the current rows. Look-ups without a result return the empty
/// row. These methods are not part of <see cref="ITableStore"/>, because generic methods of an interface cannot be compiled ahead for each
/// type of row.
/// </summary>
public static class TableQueries
{
    public static IEnumerable<TRow> GetRows<TRow>(this ITableStore store)
        where TRow : struct, ITableRow
    {
        var list = store.FindList<TRow>();
        for (var i = 0; i < list?.Count; i++)
            yield return list[i];
    }

    public static IEnumerable<TRow> FindRows<TRow>(this ITableStore store, Func<TRow, bool> predicate)
        where TRow : struct, ITableRow
    {
        var list = store.FindList<TRow>();
        for (var i = 0; i < list?.Count; i++)
        {
            var row = list[i];
            if (predicate(row))
                yield return row;
        }
    }

    public static TRow FindRow<TRow>(this ITableStore store, Func<TRow, bool> predicate)
        where TRow : struct, ITableRow
    {
        var list = store.FindList<TRow>();
        for (var i = 0; i < list?.Count; i++)
        {
            var row = list[i];
            if (predicate(row))
                return row;
        }
        return default;
    }

    public static IEnumerable<TRow> FindRows<TRow, TKey>(this ITableStore store, RowKey<TRow, TKey> key, TKey value)
        where TRow : struct, ITableRow
        where TKey : notnull
    {
        if (store.FindList<TRow>() is not { } list)
            yield break;
        var index = list.GetIndex(key);
        for (var i = index.FindFirst(value); i != RowIndex<TKey>.None; i = index.FindNext(i))
            yield return list[i];
    }

    /// <summary>The first row whose key has this value.</summary>
    public static TRow FindRow<TRow, TKey>(this ITableStore store, RowKey<TRow, TKey> key, TKey value)
        where TRow : struct, ITableRow
        where TKey : notnull
    {
        if (store.FindList<TRow>() is not { } list)
            return default;
        var position = list.GetIndex(key).FindFirst(value);
        return position == RowIndex<TKey>.None ? default : list[position];
    }

    internal static RowList<TRow>? FindList<TRow>(this ITableStore store)
        where TRow : struct, ITableRow => (RowList<TRow>?)store.FindList(typeof(TRow));
}
