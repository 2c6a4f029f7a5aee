namespace Game.Platform.Cloud;

/// <summary>
/// Documents that follow the account from device to device. A document holds named values: text, bool, long, double,
/// byte[], DateTime (UTC), lists and maps of these, or <see cref="CloudValue.ServerTime"/> when it is written.
/// Failures are a <see cref="CloudException"/>; every answer arrives on the frame loop.
/// </summary>
public interface ICloudDocuments
{
    /// <summary>From the server, or from what this device remembers when the server cannot be reached.</summary>
    Task<CloudSnapshot> Get(string path);

    Task<CloudSnapshot> GetFromServer(string path);

    /// <summary>Changes the named fields only, maps field by field. Done when the server has it, so it waits for a connection.</summary>
    Task SetMerged(string path, IReadOnlyDictionary<string, object?> fields);

    /// <summary>As <see cref="SetMerged"/>, but fails with NOT_FOUND when there is no such document.</summary>
    Task Update(string path, IReadOnlyDictionary<string, object?> fields);

    Task<IReadOnlyList<CloudSnapshot>> Query(CloudQuery query);

    /// <summary>Reports the document now and after each change, until the result is disposed.</summary>
    IDisposable Listen(string path, Action<CloudSnapshot> changed);
}

/// <summary>Which documents of a collection are wanted: those whose field is one of the values, the latest first. What has no time there is the oldest.</summary>
public sealed record CloudQuery(string Collection, string OrderByDescending, int Limit)
{
    public string? FilterField { get; init; }

    public IReadOnlyList<object> FilterValues { get; init; } = [];
}
