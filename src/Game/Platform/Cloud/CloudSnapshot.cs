namespace Game.Platform.Cloud;

/// <summary>A document as it was at one moment.</summary>
public sealed record CloudSnapshot(
    string Path,
    IReadOnlyDictionary<string, object?>? Fields,
    bool IsFromCache = false,        // the server was not asked
    bool HasPendingWrites = false)   // shows changes of this device that the server has not confirmed
{
    public bool Exists => Fields is not null;

    public string Id => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The value, or null when it is absent or of another kind.</summary>
    public T? Find<T>(string field)
        where T : class => Fields?.GetValueOrDefault(field) as T;

    public long? FindNumber(string field) => Fields?.GetValueOrDefault(field) as long?;

    /// <summary>In UTC. Absent until the server has filled it in.</summary>
    public DateTime? FindTime(string field) => Fields?.GetValueOrDefault(field) as DateTime?;
}
