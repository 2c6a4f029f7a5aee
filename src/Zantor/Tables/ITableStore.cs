namespace Zantor.Tables;

/// <summary>The rows of all data tables, by type, in table order. <see cref="TableQueries"/> looks them up.</summary>
public interface ITableStore
{
    internal RowList? FindList(Type rowType);
}
