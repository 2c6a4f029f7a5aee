using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>Opens database files so that a commit is on disk when it returns, and sets damaged ones aside.</summary>
internal static class SqliteFile
{
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    public static bool IsDamage(SqliteException error) => error.SqliteErrorCode is Corrupt or NotADatabase;

    /// <summary>Throws when the file is damaged.</summary>
    public static SqliteConnection Open(string file, string schema)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            DefaultTimeout = 1,
            Pooling = false,   // a pooled connection would hold the file when it has to be moved
        }.ToString());
        try
        {
            connection.Open();
            Run(connection, "PRAGMA journal_mode = WAL");
            Run(connection, "PRAGMA synchronous = FULL");
            if (Run(connection, "PRAGMA quick_check(1)") is not "ok" and var problem)
                throw new SqliteException($"{problem}", Corrupt);
            Run(connection, schema);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Moves a damaged file and its log to a free name and returns that name.</summary>
    public static string SetAside(string file)
    {
        var number = 1;
        while (File.Exists($"{file}.damaged{number}"))
            number++;
        var aside = $"{file}.damaged{number}";
        foreach (var suffix in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(file + suffix))
                File.Move(file + suffix, aside + suffix, overwrite: true);
        }
        return aside;
    }

    private static object? Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }
}
