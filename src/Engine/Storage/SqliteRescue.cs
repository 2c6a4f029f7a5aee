using System.Buffers.Binary;
using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>Reads as much as can be read of a database that is damaged or may not be written.</summary>
internal static class SqliteRescue
{
    private const long LongestCut = 1 << 26;   // a damaged header could ask for anything

    /// <param name="file">keeps what is in it</param>
    /// <param name="table">which rows</param>
    /// <param name="key">the column by which they are told apart</param>
    /// <param name="take">told each row</param>
    public static void Read(string file, string table, string key, Action<SqliteDataReader> take)
    {
        Lengthen(file);
        using var database = SqliteFile.OpenToRead(file);
        // The index and the table are different pages, and one damaged row must not hide those behind it.
        var keys = new HashSet<string>();
        TryRead(database, $"SELECT {key} FROM {table} ORDER BY {key}", row => AddKey(row, keys));
        TryRead(database, $"SELECT {key} FROM {table} NOT INDEXED", row => AddKey(row, keys));
        foreach (var name in keys)
            TryRead(database, $"SELECT * FROM {table} WHERE {key} = $key", take, name);
    }

    private static void AddKey(SqliteDataReader row, HashSet<string> keys)
    {
        if (row.GetValue(0) is string key)   // a damaged row may have none
            keys.Add(key);
    }

    // Of a file that was cut off nothing can be read until it is as long as its header says: page size and number of pages.
    private static void Lengthen(string file)
    {
        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
            var header = new byte[32];
            stream.ReadExactly(header);
            var whole = BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(16)) * (long)BinaryPrimitives.ReadUInt32BigEndian(header.AsSpan(28));
            if (stream.Length < whole && whole < stream.Length + LongestCut)
                stream.SetLength(whole);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Then it is read as it is.
        }
    }

    private static void TryRead(SqliteConnection database, string sql, Action<SqliteDataReader> take, string? key = null)
    {
        try
        {
            using var command = database.CreateCommand();
            command.CommandText = sql;
            if (key != null)
                command.Parameters.AddWithValue("$key", key);
            using var rows = command.ExecuteReader();
            while (rows.Read())
                take(rows);
        }
        catch (Exception error) when (error is SqliteException or InvalidCastException or InvalidOperationException)
        {
            // This far and no further.
        }
    }
}
