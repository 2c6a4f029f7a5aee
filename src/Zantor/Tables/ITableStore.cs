namespace Zantor.Tables;

/// <summary>The rows of all data tables by type, in the order of the table. Use <see cref="TableQueries"/> to look them up.</summary>
public interface ITableStore
{
    internal RowList? FindList(Type rowType);
}
