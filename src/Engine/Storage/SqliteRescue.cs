using System.Buffers.Binary;
using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>Reads as much as possible from a database that is damaged or cannot be written.</summary>
internal static class SqliteRescue
{
    private const long LongestCut = 1 << 26;   // the most bytes by which a cut-off file is lengthened, as a damaged header could demand any size

    /// <param name="file">the database; only its length may change</param>
    /// <param name="table">the table to read</param>
    /// <param name="key">the column that identifies a row</param>
    /// <param name="take">called with each row</param>
    public static void Read(string file, string table, string key, Action<SqliteDataReader> take)
    {
        Lengthen(file);
        using var database = SqliteFile.OpenToRead(file);
        // Reads the keys from both the index and the table, which are stored in different pages, and then each row by its key: so a damaged
        // row does not hide those behind it.
        var keys = new HashSet<string>();
        TryRead(database, $"SELECT {key} FROM {table} ORDER BY {key}", row => AddKey(row, keys));
        TryRead(database, $"SELECT {key} FROM {table} NOT INDEXED", row => AddKey(row, keys));
        foreach (var name in keys)
            TryRead(database, $"SELECT * FROM {table} WHERE {key} = $key", take, name);
    }

    private static void AddKey(SqliteDataReader row, HashSet<string> keys)
    {
        if (row.GetValue(0) is string key)   // a damaged row may lack its key
            keys.Add(key);
    }

    // Gives a file that was cut off the length that its header names: page size times number of pages. Otherwise SQLite reads nothing of it.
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
            // The file cannot be lengthened, so it is read as it is.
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
            // Reading stops at the damaged page.
        }
    }
}
