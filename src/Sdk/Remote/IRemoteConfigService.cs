namespace Sdk.Remote;

/// <summary>Keeps values that can be changed from outside. What it has fetched counts only when it is activated.</summary>
public interface IRemoteConfigService
{
    /// <summary>Told which keys have changed outside, or what went wrong; on the main thread.</summary>
    event Action<RemoteUpdate>? Updated;

    RemoteInfo Info { get; }

    /// <summary>Makes it ready. Fails with an <see cref="InvalidOperationException"/> while it is busy with that already.</summary>
    Task<DependencyStatus> CheckDependencies();

    Task SetDefaults(IReadOnlyDictionary<string, object> defaults);

    /// <summary>Gets the newest values, unless the last ones are younger than this.</summary>
    Task Fetch(TimeSpan cacheExpiration);

    /// <summary>True when that changed anything.</summary>
    Task<bool> Activate();

    RemoteValue GetValue(string key);

    IReadOnlyDictionary<string, RemoteValue> GetAllValues();
}

public enum ValueSource
{
    /// <summary>Nobody has given a value.</summary>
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
    public bool AsBool() => Text is "1" or "true" or "True" or "yes" or "on"
        || (Text is "" or "0" or "false" or "False" or "no" or "off" ? false : throw new FormatException($"'{Text}' is neither true nor false"));

    public long AsLong() => long.Parse(Text, System.Globalization.CultureInfo.InvariantCulture);
}

public readonly record struct RemoteUpdate(RemoteError Error, IReadOnlyList<string> Keys);

/// <param name="FetchedAt">Null before the first fetch.</param>
/// <param name="HasFailed">Whether the last fetch failed.</param>
public readonly record struct RemoteInfo(DateTime? FetchedAt, bool HasFailed);
