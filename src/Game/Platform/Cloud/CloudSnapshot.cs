namespace Game.Platform.Cloud;

public sealed record CloudSnapshot(
    string Path,
    IReadOnlyDictionary<string, object?>? Fields,
    bool IsFromCache = false,        // the server could not be asked
    bool HasPendingWrites = false)   // whether the document contains changes of this device that the server has not confirmed yet
{
    public bool Exists => Fields is not null;

    public string Id => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The value of a field; null when it is missing or of another type.</summary>
    public T? Find<T>(string field)
        where T : class => Fields?.GetValueOrDefault(field) as T;

    public long? FindNumber(string field) => Fields?.GetValueOrDefault(field) as long?;

    /// <summary>A field that holds a time, in UTC; null until the server has filled it in.</summary>
    public DateTime? FindTime(string field) => Fields?.GetValueOrDefault(field) as DateTime?;
}
