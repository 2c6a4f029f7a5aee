namespace Zantor.Tables;

public abstract class RowKey
{
    internal abstract void MakeIndex(TableStore store);
}

/// <summary>
/// The fields by which rows are looked up. A query class keeps one such key for each of its look-ups, and the store an index for it, so
/// that look-ups in long tables are as fast as in short ones.
/// </summary>
public sealed class RowKey<TRow, TKey>(Func<TRow, TKey> read) : RowKey
    where TRow : struct, ITableRow
    where TKey : notnull
{
    internal TKey Read(TRow row) => read(row);

    internal override void MakeIndex(TableStore store) => store.MakeIndex(this);
}
