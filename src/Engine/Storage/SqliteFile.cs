using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine.Storage;

/// <summary>
/// Opens database files so that each transaction is on disk when it returns. Tells damaged files from disks that cannot be written, and
/// sets damaged ones aside.
/// </summary>
internal static class SqliteFile
{
    private const int Failed = 1;
    private const int Busy = 5;
    private const int Locked = 6;
    private const int ReadOnly = 8;
    private const int Corrupt = 11;
    private const int Full = 13;
    private const int CannotOpen = 14;
    private const int NotADatabase = 26;
    private const int BadSector = 266;
    private const int TooShort = 522;
    private const long RoomNeeded = 1 << 20;
    private const int BusySeconds = 1;   // how long another program may hold the file before a call fails

    /// <summary>Whether the file itself is damaged, so that trying again would not help.</summary>
    public static bool IsDamage(SqliteException error) =>
        error.SqliteErrorCode is Corrupt or NotADatabase || error.SqliteExtendedErrorCode is BadSector or TooShort;

    public static bool IsBusy(SqliteException error) => error.SqliteErrorCode is Busy or Locked;

    public static bool IsFull(SqliteException error, string file) => error.SqliteErrorCode == Full || DiskRoom.FreeAt(file) < RoomNeeded;

    /// <summary>Opens a file for reading and writing. Throws when it is damaged or cannot be written.</summary>
    /// <param name="file">created with its folder when it is missing</param>
    /// <param name="schema">creates missing tables</param>
    /// <param name="look">a query that fails when the tables have another structure</param>
    public static SqliteConnection Open(string file, string schema, string look)
    {
        if (Directory.Exists(file))
            throw new SqliteException("There is a folder in its place", NotADatabase);
        MakeFolder(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            DefaultTimeout = BusySeconds,
            Pooling = false,   // a pooled connection would keep the file open when it has to be renamed
        }.ToString());
        try
        {
            connection.Open();
            // A connection that was opened read-only never becomes writable, even when another program had locked the file only for a moment. So it is given
            // up.
            if (raw.sqlite3_db_readonly(connection.Handle, "main") == 1)
                throw new SqliteException("It may only be read", ReadOnly);
            AllowHelpers(file);
            Run(connection, "PRAGMA journal_mode = WAL");
            Run(connection, "PRAGMA synchronous = FULL");
            if (Run(connection, "PRAGMA quick_check(1)") is not "ok" and var problem)
                throw new SqliteException($"{problem}", Corrupt);
            Run(connection, schema);
            Run(connection, look);
            return connection;
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Failed)
        {
            connection.Dispose();
            throw new SqliteException(error.Message, Corrupt);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Opens a file for reading only, even where nothing can be written.</summary>
    public static SqliteConnection OpenToRead(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            DefaultTimeout = BusySeconds,
            Mode = SqliteOpenMode.ReadOnly,
            Pooling = false,
        }.ToString());
        try
        {
            connection.Open();
            Run(connection, "SELECT 1 FROM sqlite_master");
            return connection;
        }
        catch (SqliteException error) when (!IsDamage(error))
        {
            connection.Dispose();
            return OpenUnchanged(file);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public static bool IsEmpty(SqliteConnection connection) => Run(connection, "SELECT 1 FROM sqlite_master") is null;

    public static SqliteConnection OpenInMemory(string schema)
    {
        var connection = new SqliteConnection("Data Source=:memory:");
        connection.Open();
        Run(connection, schema);
        return connection;
    }

    /// <summary>Renames a damaged file and its log to an unused name, and returns that name.</summary>
    public static string SetAside(string file)
    {
        var number = 1;
        while (Path.Exists($"{file}.damaged{number}"))
            number++;
        var aside = $"{file}.damaged{number}";
        if (Directory.Exists(file))
            Directory.Move(file, aside);
        foreach (var suffix in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(file + suffix))
                File.Move(file + suffix, aside + suffix, overwrite: true);
        }
        return aside;
    }

    // Opens a file in a folder where SQLite cannot even create its temporary files. Opened like this, SQLite ignores a log beside the file, which would hold
    // the latest changes. So this throws when there is one.
    private static SqliteConnection OpenUnchanged(string file)
    {
        if (new FileInfo(file + "-wal") is { Exists: true, Length: > 0 })
            throw new SqliteException("Its latest changes cannot be read", CannotOpen);
        var address = "file:" + string.Join('/', Path.GetFullPath(file).Replace('\\', '/').Split('/').Select(Uri.EscapeDataString));
        var connection = new SqliteConnection($"Data Source={address}?immutable=1;Mode=ReadOnly;Pooling=False");
        connection.Open();
        return connection;
    }

    private static void MakeFolder(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The folder cannot be created. Opening the file will fail as well, and throw the reason.
        }
    }

    // Makes the helper files of a database writable. SQLite makes them read-only when it reads a read-only database, and they would prevent writing even when
    // the database can be written again.
    private static void AllowHelpers(string file)
    {
        foreach (var helper in (string[])[file + "-wal", file + "-shm"])
        {
            try
            {
                if (File.Exists(helper))
                    File.SetAttributes(helper, File.GetAttributes(helper) & ~FileAttributes.ReadOnly);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The helper file belongs to another user. Writing will fail and throw the reason.
            }
        }
    }

    private static object? Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }
}
