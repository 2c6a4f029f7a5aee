namespace Sdk.Remote;

/// <summary>A service with values that the makers can change at any time. Fetched values are used only after they are activated.</summary>
public interface IRemoteConfigService
{
    /// <summary>Raised on the main thread, with the keys that have changed or an error.</summary>
    event Action<RemoteUpdate>? Updated;

    RemoteInfo Info { get; }

    /// <summary>Prepares the service. Throws an <see cref="InvalidOperationException"/> while another call is doing so.</summary>
    Task<DependencyStatus> CheckDependencies();

    Task SetDefaults(IReadOnlyDictionary<string, object> defaults);

    /// <summary>Fetches the newest values, unless the last ones are younger than the given time.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>Uses the fetched values; true when that has changed anything.</summary>
    Task<bool> Activate();

    RemoteValue GetValue(string key);

    IReadOnlyDictionary<string, RemoteValue> GetAllValues();
}

public enum ValueSource
{
    /// <summary>No value is known for the key, neither from the service nor by default.</summary>
    Static = 0,

    Remote = 1,
    Default = 2,
}

public enum RemoteError
{
    None = 0,
    StreamError = 1,
}

public readonly record struct RemoteValue(ValueSource Source, string Text)
{
    public bool AsBool() => Text.ToUpperInvariant() switch
    {
        "1" or "TRUE" or "YES" or "ON" => true,
        "" or "0" or "FALSE" or "NO" or "OFF" => false,
        _ => throw new FormatException($"'{Text}' is neither true nor false"),
    };

    public long AsLong() => long.Parse(Text, System.Globalization.CultureInfo.InvariantCulture);
}

public readonly record struct RemoteUpdate(RemoteError Error, IReadOnlyList<string> Keys);

/// <param name="FetchedAt">null before the first fetch</param>
/// <param name="HasFailed">whether the last fetch has failed</param>
public readonly record struct RemoteInfo(DateTime? FetchedAt, bool HasFailed);
