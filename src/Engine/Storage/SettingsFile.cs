using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>The file behind <see cref="Settings"/>. A write keeps all its changes or none. One thread at a time.</summary>
internal sealed class SettingsFile : IDisposable
{
    private const string Schema = "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value)";

    private readonly string file;
    private readonly FileStream inUse;
    private SqliteConnection? connection;

    public SettingsFile(string folder)
    {
        Directory.CreateDirectory(folder);
        file = Path.Combine(folder, "settings.db");
        try
        {
            inUse = new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error)
        {
            throw new ProfileInUseException(folder, error);
        }
    }

    public string Name => file;

    /// <summary>Fails with a <see cref="SqliteException"/> when the file is damaged.</summary>
    public void ReadInto(Dictionary<string, object> values) => ReadAll(connection ??= SqliteFile.Open(file, Schema), values);

    /// <param name="changes">The new value by key, null for a key that is gone.</param>
    /// <returns>What the disk said against it, or null.</returns>
    public SqliteException? Write(IReadOnlyList<(string Key, object? Value)> changes)
    {
        try
        {
            Write(connection ??= SqliteFile.Open(file, Schema), changes);
            return null;
        }
        catch (SqliteException error)
        {
            return error;
        }
    }

    /// <summary>Puts the file away under another name, which it returns. The next write makes a new one.</summary>
    public string SetAside()
    {
        connection?.Dispose();
        connection = null;
        return SqliteFile.SetAside(file);
    }

    /// <summary>Reads as much of a damaged file as can be read.</summary>
    public static void Rescue(string damagedFile, Dictionary<string, object> values)
    {
        using var damaged = new SqliteConnection($"Data Source={damagedFile};Mode=ReadOnly;Pooling=False");
        damaged.Open();
        ReadAll(damaged, values);
    }

    public void Dispose()
    {
        connection?.Dispose();
        connection = null;
        inUse.Dispose();
    }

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
        command.CommandText = "SELECT key, value FROM settings";
        using var rows = command.ExecuteReader();
        while (rows.Read())
        {
            values[rows.GetString(0)] = rows.GetValue(1) switch
            {
                long number => (int)number,
                double number => (float)number,
                var value => value,
            };
        }
    }
}
