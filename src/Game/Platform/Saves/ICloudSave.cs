namespace Game.Platform.Saves;

public interface ICloudSave
{
    Task<CloudPayload> LoadAsync();

    /// <summary>Stores the save; false when it was refused or failed.</summary>
    Task<bool> SaveAsync(string json, long num);

    /// <summary>Keeps a backup of a save that is about to be replaced.</summary>
    Task<bool> SaveBackupAsync(string json);
}

/// <summary>Finds a save that an older version of the game has stored in another place.</summary>
public interface IMigrationSource
{
    Task<CloudPayload> LoadForMigrationAsync();
}

/// <summary>
/// The result of loading a save. If loading has failed, it is unknown whether a save exists. A save that exists but has an empty text cannot be read.
/// </summary>
public readonly record struct CloudPayload(bool Failed, bool Exists, string? Json, long Num)
{
    public static CloudPayload Fail() => new(true, false, null, -1);

    public static CloudPayload Missing() => new(false, false, null, -1);

    /// <param name="json">the text of the save</param>
    /// <param name="num">the number stored with it; -1 when there is none</param>
    public static CloudPayload Found(string json, long num) => new(false, true, json, num);
}
