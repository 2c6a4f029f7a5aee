using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>The file behind <see cref="Settings"/>. Each write stores all its changes or none. Must not be used by several threads at once.</summary>
internal sealed class SettingsFile : IDisposable
{
    private const string Schema = "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value)";
    private const string All = "SELECT key, value FROM settings WHERE typeof(key) = 'text' AND value IS NOT NULL";

    private readonly string file;
    private readonly FileStream? inUse;
    private SqliteConnection? connection;

    public SettingsFile(string folder)
    {
        file = Path.Combine(folder, "settings.db");
        try
        {
            Directory.CreateDirectory(folder);
            inUse = HeldFile.Open(() => new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException error) when (HeldFile.IsHeld(error))
        {
            throw new ProfileInUseException(folder, error);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The file cannot be opened for writing, but its settings can still be read.
        }
    }

    public string Name => file;

    /// <summary>Reads the stored settings of another running game.</summary>
    public static void Peek(string folder, Dictionary<string, object> values)
    {
        using var database = SqliteFile.OpenToRead(Path.Combine(folder, "settings.db"));
        ReadAll(database, values);
    }

    /// <summary>Reads all settings. Throws a <see cref="SqliteException"/> when the file is damaged or cannot be read now.</summary>
    /// <returns>why the file cannot be written, or null</returns>
    public SqliteException? ReadInto(Dictionary<string, object> values)
    {
        try
        {
            ReadAll(connection ??= Open(), values);
            return null;
        }
        catch (SqliteException refusal) when (!SqliteFile.IsDamage(refusal))
        {
            if (File.Exists(file))
            {
                using var database = SqliteFile.OpenToRead(file);
                if (!SqliteFile.IsEmpty(database))   // the file is empty when the disk was full while it was created
                    ReadAll(database, values);
            }
            return refusal;
        }
    }

    /// <param name="changes">the new value of each key; null for a deleted key</param>
    /// <returns>why writing has failed, or null</returns>
    public SqliteException? Write(IReadOnlyList<(string Key, object? Value)> changes)
    {
        try
        {
            Write(connection ??= Open(), changes);
            return null;
        }
        catch (SqliteException error)
        {
            return error;
        }
    }

    /// <summary>Renames the file and returns its new name. The next write makes a new file.</summary>
    public string SetAside()
    {
        connection?.Dispose();
        connection = null;
        return SqliteFile.SetAside(file);
    }

    public static void Rescue(string damagedFile, Dictionary<string, object> values) =>
        SqliteRescue.Read(damagedFile, "settings", "key", row =>
        {
            if (!row.IsDBNull(1))
                Take(row, values);
        });

    public void Dispose()
    {
        connection?.Dispose();
        connection = null;
        inUse?.Dispose();
    }

    private SqliteConnection Open() => SqliteFile.Open(file, Schema, All + " LIMIT 1");

    private static void Write(SqliteConnection database, IReadOnlyList<(string Key, object? Value)> changes)
    {
        using var transaction = database.BeginTransaction();
        using var store = database.CreateCommand();
        store.CommandText = "INSERT INTO settings VALUES ($key, $value) ON CONFLICT (key) DO UPDATE SET value = excluded.value";
        var storeKey = store.Parameters.Add("$key", SqliteType.Text);
        var storeValue = store.Parameters.AddWithValue("$value", null);
        using var remove = database.CreateCommand();
        remove.CommandText = "DELETE FROM settings WHERE key = $key";
        var removeKey = remove.Parameters.Add("$key", SqliteType.Text);
        foreach (var (key, value) in changes)
        {
            if (value is not null)
            {
                (storeKey.Value, storeValue.Value) = (key, value is Lazy<string> text ? text.Value : value);
                store.ExecuteNonQuery();
            }
            else
            {
                removeKey.Value = key;
                remove.ExecuteNonQuery();
            }
        }
        transaction.Commit();
    }

    private static void ReadAll(SqliteConnection database, Dictionary<string, object> values)
    {
        using var command = database.CreateCommand();
        command.CommandText = All;
        using var rows = command.ExecuteReader();
        while (rows.Read())
            Take(rows, values);
    }

    private static void Take(SqliteDataReader row, Dictionary<string, object> values) => values[row.GetString(0)] = row.GetValue(1) switch
    {
        long number => (int)number,
        double number => (float)number,
        var value => value,
    };
}
