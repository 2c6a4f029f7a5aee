using Microsoft.Data.Sqlite;

namespace Engine.Storage;

/// <summary>
/// The stored settings of this profile. Any text can be a key; values are whole numbers, decimals or texts of any length. A change can be
/// read at once and is on disk within a second; <see cref="Save"/> writes it immediately. Changes that are saved together are stored
/// together or not at all.
/// </summary>
public sealed class Settings : IDisposable
{
    private const int FramesBeforeOwnSave = 60;
    private const int RefusalsBeforeReport = 3;   // the first failed writes are not reported: another program may just be reading the file

    private readonly Dictionary<string, object> values = [];
    private readonly HashSet<string> unsaved = [];
    private readonly Action<string> report;
    private readonly SettingsFile? file;
    private readonly Background background;
    private List<(string Key, object? Value)> written = [];
    private Task<SqliteException?>? writing;
    private int framesUntilSave;
    private int refusals;

    /// <summary>Settings that are never stored, for tests, and for a game whose profile is already in use.</summary>
    /// <param name="host">the folder of a profile that another game has open: its stored settings are copied</param>
    public Settings(string? host = null)
    {
        report = _ => { };
        background = new Background(useThreads: false);
        try
        {
            if (host != null)
                SettingsFile.Peek(host, values);
        }
        catch (SqliteException)
        {
            // The other game's settings cannot be read, so this game starts with none.
        }
    }

    /// <summary>Opens the settings of a profile. Throws a <see cref="ProfileInUseException"/> when another game uses them.</summary>
    /// <param name="folder">the folder of the profile</param>
    /// <param name="report">gets a message about each problem with the file</param>
    /// <param name="background">writes in the background</param>
    public Settings(string folder, Action<string> report, Background? background = null)
    {
        this.report = report;
        this.background = background ?? new Background(useThreads: false);
        file = new SettingsFile(folder);
        try
        {
            if (file.ReadInto(values) is { } refusal)
                Report(refusal);
        }
        catch (SqliteException error) when (SqliteFile.IsDamage(error))
        {
            SetAside(error);
            ReadWhatIsLeft();
            Save();
        }
        catch (SqliteException error)
        {
            IsOutOfReach = true;
            Report(error);
        }
    }

    /// <summary>The new name of a damaged file that was set aside since the start; null when there was none.</summary>
    public string? DamagedFile { get; private set; }

    /// <summary>Whether the file exists but cannot be read now. Nothing is written then, so that it stays whole.</summary>
    public bool IsOutOfReach { get; }

    /// <summary>Why the latest changes are not on disk yet. Writing is tried again every second.</summary>
    public StorageTrouble Trouble { get; private set; }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int defaultValue = 0) => values.TryGetValue(key, out var value) && value is int number ? number : defaultValue;

    public float GetFloat(string key, float defaultValue = 0) => values.TryGetValue(key, out var value) && value is float number ? number : defaultValue;

    public string GetText(string key, string defaultValue = "") => values.GetValueOrDefault(key) switch
    {
        string text => text,
        Lazy<string> text => text.Value,
        _ => defaultValue,
    };

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, float.IsNaN(value) ? throw new ArgumentException($"'{key}' is not a number") : value);

    public void SetText(string key, string value) => Set(key, value);

    /// <summary>Sets a text that takes long to build. It is built by the first code that needs it, mostly the thread that writes it to disk.</summary>
    public void SetText(string key, Func<string> make) => Set(key, new Lazy<string>(make));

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

    /// <summary>Writes all changes to disk. Returns false when that fails; the next frame then tries again.</summary>
    public bool Save()
    {
        if (file is null)
            return true;
        if (IsOutOfReach)
            return false;
        EndWriting();
        if (unsaved.Count == 0)
            return true;
        TakeChanges();
        return Accept(file.Write(written));
    }

    /// <summary>
    /// Writes all changes without delaying the frame. They reach the disk a moment later, in the order in which they were made. If the
    /// program ends before that, the earlier state stays.
    /// </summary>
    public void SaveInBackground()
    {
        if (file is null || IsOutOfReach || unsaved.Count == 0)
            return;
        if (writing is { IsCompleted: false })
        {
            framesUntilSave = 1;
            return;
        }
        EndWriting();
        TakeChanges();
        writing = background.RunAtOnce(() => file.Write(written));
        if (writing.IsCompleted)
            EndWriting();
    }

    /// <summary>Called once a frame by the engine. Begins to write the changes to disk when they have waited long enough.</summary>
    public void Tick()
    {
        if (writing is { IsCompleted: true })
            EndWriting();
        if (unsaved.Count > 0 && --framesUntilSave <= 0)
            SaveInBackground();
    }

    public void Dispose()
    {
        Save();
        file?.Dispose();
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

    private void TakeChanges()
    {
        written = [.. unsaved.Select(key => (key, values.GetValueOrDefault(key)))];
        unsaved.Clear();
    }

    private void EndWriting()
    {
        if (writing is null)
            return;
        var error = writing.GetAwaiter().GetResult();
        writing = null;
        Accept(error);
    }

    private bool Accept(SqliteException? error)
    {
        if (error is null)
        {
            (refusals, Trouble) = (0, StorageTrouble.None);
            return true;
        }
        foreach (var (key, _) in written)
            MarkUnsaved(key);
        framesUntilSave = ++refusals < RefusalsBeforeReport ? 1 : FramesBeforeOwnSave;
        if (SqliteFile.IsDamage(error))
            SetAside(error);
        else if (refusals == RefusalsBeforeReport)
            Report(error);
        return false;
    }

    private void Report(SqliteException refusal)
    {
        Trouble = SqliteFile.IsFull(refusal, file!.Name) ? StorageTrouble.Full : StorageTrouble.Denied;
        report($"The settings cannot be written to {file.Name}: {refusal.Message}");
    }

    // Sets a damaged file aside. The next save writes all settings to a new one.
    private void SetAside(SqliteException error)
    {
        try
        {
            DamagedFile = file!.SetAside();
            report($"The settings file was damaged and is now {DamagedFile}: {error.Message}");
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            (DamagedFile, Trouble) = (file!.Name, StorageTrouble.Denied);
            report($"The settings file is damaged and has to stay where it is: {refusal.Message}");
        }
        foreach (var key in values.Keys)
            MarkUnsaved(key);
    }

    private void ReadWhatIsLeft()
    {
        try
        {
            SettingsFile.Rescue(DamagedFile!, values);
        }
        catch (SqliteException error)
        {
            report($"Of the damaged settings {values.Count} could be read: {error.Message}");
        }
        foreach (var key in values.Keys)
            MarkUnsaved(key);
    }
}
