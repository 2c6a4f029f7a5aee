namespace Zantor.Tables;

/// <summary>A key of any table.</summary>
public abstract class RowKey
{
    internal abstract void MakeIndex(TableStore store);
}

/// <summary>
/// The fields by which rows are looked up. A query class keeps one for each of its look-ups, and the store keeps an index
/// for it, so that a look-up costs one access however long the table is.
/// </summary>
public sealed class RowKey<TRow, TKey>(Func<TRow, TKey> read) : RowKey
    where TRow : struct, ITableRow
    where TKey : notnull
{
    internal TKey Read(TRow row) => read(row);

    internal override void MakeIndex(TableStore store) => store.MakeIndex(this);
}
