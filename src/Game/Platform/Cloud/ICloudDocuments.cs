namespace Game.Platform.Cloud;

/// <summary>
/// Documents that follow the account from device to device. A document holds named values: text, bool, long, double,
/// byte[], DateTime (UTC), lists and maps of these, or <see cref="CloudValue.ServerTime"/> when it is written.
/// Failures are a <see cref="CloudException"/>; every answer arrives on the frame loop.
/// </summary>
public interface ICloudDocuments
{
    /// <summary>Reads a document from the server, or the copy on this device when the server cannot be reached.</summary>
    Task<CloudSnapshot> Get(string path);

    Task<CloudSnapshot> GetFromServer(string path);

    /// <summary>Changes only the given fields, also within nested maps. Finishes when the server has the change, so it may wait for a connection.</summary>
    Task SetMerged(string path, IReadOnlyDictionary<string, object?> fields);

    /// <summary>Like <see cref="SetMerged"/>, but fails with NOT_FOUND when there is no such document.</summary>
    Task Update(string path, IReadOnlyDictionary<string, object?> fields);

    Task<IReadOnlyList<CloudSnapshot>> Query(CloudQuery query);

    /// <summary>Reports the document now and after each change, until the returned object is disposed.</summary>
    IDisposable Listen(string path, Action<CloudSnapshot> changed);
}

/// <summary>Selects documents of a collection: those whose field has one of the values, the latest first. Documents without a time come last.</summary>
public sealed record CloudQuery(string Collection, string OrderByDescending, int Limit)
{
    public string? FilterField { get; init; }

    public IReadOnlyList<object> FilterValues { get; init; } = [];
}
