namespace Zantor.Tables;

/// <summary>
/// The rows of all data tables, by type, in table order. Sequences are lazy: each walk starts again and sees the rows
/// that are there by then. What finds nothing gives the empty row.
/// </summary>
public interface ITableStore
{
    IEnumerable<TRow> GetRows<TRow>()
        where TRow : struct, ITableRow;

    IEnumerable<TRow> FindRows<TRow>(Func<TRow, bool> predicate)
        where TRow : struct, ITableRow;

    TRow FindRow<TRow>(Func<TRow, bool> predicate)
        where TRow : struct, ITableRow;

    /// <summary>The rows whose key has the value.</summary>
    IEnumerable<TRow> FindRows<TRow, TKey>(RowKey<TRow, TKey> key, TKey value)
        where TRow : struct, ITableRow
        where TKey : notnull;

    /// <summary>The first row whose key has the value.</summary>
    TRow FindRow<TRow, TKey>(RowKey<TRow, TKey> key, TKey value)
        where TRow : struct, ITableRow
        where TKey : notnull;
}
