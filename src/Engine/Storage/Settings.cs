using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>
/// Stored settings of this profile: any text is a key, values are whole numbers, decimals or texts of any length.
/// A change can be read at once and is on disk when <see cref="Save"/> returns; several changes saved together are
/// stored together or not at all. What nobody saves is written a second later by <see cref="Tick"/>.
/// </summary>
public sealed class Settings : IDisposable
{
    private const string Schema = "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value)";
    private const int FramesBeforeOwnSave = 60;
    private const int RefusalsBeforeReport = 3;

    private readonly Dictionary<string, object> values = [];
    private readonly HashSet<string> unsaved = [];
    private readonly Action<string> report;
    private readonly string? file;
    private readonly FileStream? inUse;
    private SqliteConnection? connection;
    private int framesUntilSave;
    private int refusals;

    /// <summary>Settings that live as long as this object, for tests.</summary>
    public Settings()
    {
        report = _ => { };
    }

    /// <summary>Opens the settings of a profile. Throws <see cref="ProfileInUseException"/> when another game has them open.</summary>
    /// <param name="folder">The folder of the profile.</param>
    /// <param name="report">Is told in plain words what went wrong with the file.</param>
    public Settings(string folder, Action<string> report)
    {
        this.report = report;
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
        try
        {
            connection = SqliteFile.Open(file, Schema);
            ReadAll(connection);
        }
        catch (SqliteException error) when (SqliteFile.IsDamage(error))
        {
            SetAside(error);
            ReadWhatIsLeft();
            Save();
        }
    }

    /// <summary>The name under which a damaged file was set aside since the start, or null.</summary>
    public string? DamagedFile { get; private set; }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int defaultValue = 0) => values.TryGetValue(key, out var value) && value is int number ? number : defaultValue;

    public float GetFloat(string key, float defaultValue = 0) => values.TryGetValue(key, out var value) && value is float number ? number : defaultValue;

    public string GetText(string key, string defaultValue = "") => values.TryGetValue(key, out var value) && value is string text ? text : defaultValue;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, float.IsNaN(value) ? throw new ArgumentException($"'{key}' is not a number") : value);

    public void SetText(string key, string value) => Set(key, value);

    public void Delete(string key)
    {
        if (values.Remove(key))
            MarkUnsaved(key);
    }

    public void DeleteAll()
    {
        foreach (var key in values.Keys)
            MarkUnsaved(key);
        values.Clear();
    }

    /// <summary>Writes all changes to disk. When the disk refuses, the answer is false and the next frame tries again.</summary>
    public bool Save()
    {
        if (file is null || unsaved.Count == 0)
            return true;
        try
        {
            connection ??= SqliteFile.Open(file, Schema);
            Write(connection);
            unsaved.Clear();
            refusals = 0;
            return true;
        }
        catch (SqliteException error)
        {
            framesUntilSave = 1;
            if (SqliteFile.IsDamage(error))
                SetAside(error);
            else if (++refusals == RefusalsBeforeReport)
                report($"The settings cannot be written to {file}: {error.Message}");
            return false;
        }
    }

    /// <summary>Called once a frame by the engine.</summary>
    public void Tick()
    {
        if (unsaved.Count > 0 && --framesUntilSave <= 0)
            Save();
    }

    public void Dispose()
    {
        Save();
        connection?.Dispose();
        connection = null;
        inUse?.Dispose();
    }

    private void Set(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        values[key] = value;
        MarkUnsaved(key);
    }

    private void MarkUnsaved(string key)
    {
        if (unsaved.Count == 0)
            framesUntilSave = FramesBeforeOwnSave;
        unsaved.Add(key);
    }

    private void Write(SqliteConnection database)
    {
        using var transaction = database.BeginTransaction();
        using var store = database.CreateCommand();
        store.CommandText = "INSERT INTO settings VALUES ($key, $value) ON CONFLICT (key) DO UPDATE SET value = excluded.value";
        var storeKey = store.Parameters.Add("$key", SqliteType.Text);
        var storeValue = store.Parameters.AddWithValue("$value", null);
        using var remove = database.CreateCommand();
        remove.CommandText = "DELETE FROM settings WHERE key = $key";
        var removeKey = remove.Parameters.Add("$key", SqliteType.Text);
        foreach (var key in unsaved)
        {
            if (values.TryGetValue(key, out var value))
            {
                (storeKey.Value, storeValue.Value) = (key, value);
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

    private void ReadAll(SqliteConnection database)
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

    // Everything this process knows goes into a new file with the next save.
    private void SetAside(SqliteException error)
    {
        connection?.Dispose();
        connection = null;
        DamagedFile = SqliteFile.SetAside(file!);
        report($"The settings file was damaged and is now {DamagedFile}: {error.Message}");
        foreach (var key in values.Keys)
            MarkUnsaved(key);
    }

    private void ReadWhatIsLeft()
    {
        try
        {
            using var damaged = new SqliteConnection($"Data Source={DamagedFile};Mode=ReadOnly;Pooling=False");
            damaged.Open();
            ReadAll(damaged);
        }
        catch (SqliteException error)
        {
            report($"Of the damaged settings {values.Count} could be read: {error.Message}");
        }
        foreach (var key in values.Keys)
            MarkUnsaved(key);
    }
}
