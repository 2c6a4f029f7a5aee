namespace Game.Platform.Saves;

/// <summary>A place that keeps the player's save outside this device.</summary>
public interface ICloudSave
{
    Task<CloudPayload> LoadAsync();

    /// <summary>True when the save is stored; false when it was refused or failed.</summary>
    Task<bool> SaveAsync(string json, long num);

    /// <summary>Keeps a copy that is about to be dropped.</summary>
    Task<bool> SaveBackupAsync(string json);
}

/// <summary>A place that may also look where older versions kept the save.</summary>
public interface IMigrationSource
{
    Task<CloudPayload> LoadForMigrationAsync();
}

/// <summary>
/// What a load found. When it failed, nobody knows whether there is a save. One whose text is empty is there and cannot be read.
/// </summary>
public readonly record struct CloudPayload(bool Failed, bool Exists, string? Json, long Num)
{
    public static CloudPayload Fail() => new(true, false, null, -1);

    public static CloudPayload Missing() => new(false, false, null, -1);

    /// <param name="json">The text of the save.</param>
    /// <param name="num">The number stored beside it, -1 when there is none.</param>
    public static CloudPayload Found(string json, long num) => new(false, true, json, num);
}
