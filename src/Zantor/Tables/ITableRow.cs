namespace Zantor.Tables;

/// <summary>A row of a data table. Look-ups without a result return an empty row, which is not valid.</summary>
public interface ITableRow
{
    /// <summary>Whether the row is filled, judged by its own fields.</summary>
    bool IsValid();
}
