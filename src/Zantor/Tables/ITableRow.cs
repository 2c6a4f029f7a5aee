namespace Zantor.Tables;

/// <summary>A row of a data table. Look-ups that find nothing return the empty row, which is never valid.</summary>
public interface ITableRow
{
    /// <summary>Whether the row says something, judged by its own fields.</summary>
    bool IsValid();
}
