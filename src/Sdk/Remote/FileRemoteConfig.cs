using System.Text.Json;
using Engine;

namespace Sdk.Remote;

/// <summary>Stands in for the remote service: the values are in a JSON file on this machine, and changes to the file are noticed while the game runs.</summary>
public sealed class FileRemoteConfig(string file) : IRemoteConfigService
{
    private const double SecondsBetweenLooks = 2;

    private Dictionary<string, string> defaults = [];
    private Dictionary<string, string> fetched = [];
    private Dictionary<string, string> active = [];
    private DateTime seenAt;
    private bool isWatching;

    public event Action<RemoteUpdate>? Updated;

    public RemoteInfo Info { get; private set; }

    public Task<DependencyStatus> CheckDependencies()
    {
        if (!isWatching)
            Watch().Forget();
        isWatching = true;
        return Task.FromResult(DependencyStatus.Available);
    }

    public Task SetDefaults(IReadOnlyDictionary<string, object> values)
    {
        defaults = values.ToDictionary(entry => entry.Key, entry => Convert.ToString(entry.Value, System.Globalization.CultureInfo.InvariantCulture)!);
        return Task.CompletedTask;
    }

    public async Task Fetch(TimeSpan cacheExpiration)
    {
        var now = Runtime.Current.Clock.UtcNow;
        if (Info is { HasFailed: false, FetchedAt: { } last } && now >= last && now - last < cacheExpiration)
            return;   // the last values are still new enough, and the computer's clock was not set back since then
        Info = new RemoteInfo(now, HasFailed: true);
        fetched = await Runtime.Current.Background.Run(Read);
        Info = new RemoteInfo(now, HasFailed: false);
    }

    public Task<bool> Activate()
    {
        var changes = FindChanges().Count > 0;
        active = fetched;
        return Task.FromResult(changes);
    }

    public RemoteValue GetValue(string key) =>
        active.TryGetValue(key, out var remote) ? new RemoteValue(ValueSource.Remote, remote)
        : defaults.TryGetValue(key, out var usual) ? new RemoteValue(ValueSource.Default, usual)
        : new RemoteValue(ValueSource.Static, "");

    public IReadOnlyDictionary<string, RemoteValue> GetAllValues() => active.Keys.Union(defaults.Keys).ToDictionary(key => key, GetValue);

    private async Task Watch()
    {
        seenAt = File.GetLastWriteTimeUtc(file);
        while (true)
        {
            await Wait.RealSeconds(SecondsBetweenLooks);
            var writtenAt = File.GetLastWriteTimeUtc(file);
            if (writtenAt == seenAt)
                continue;
            seenAt = writtenAt;
            try
            {
                await Fetch(TimeSpan.Zero);
                if (FindChanges() is { Count: > 0 } keys)
                    Updated?.Invoke(new RemoteUpdate(RemoteError.None, keys));
            }
            catch (Exception exception) when (exception is not OperationCanceledException)
            {
                Updated?.Invoke(new RemoteUpdate(RemoteError.StreamError, []));   // the file is incomplete, because it is just being written, or invalid
            }
        }
    }

    private List<string> FindChanges() =>
        [.. fetched.Keys.Union(active.Keys).Where(key => fetched.GetValueOrDefault(key) != active.GetValueOrDefault(key))];

    // Values in the file that are not texts are read as their JSON text.
    private Dictionary<string, string> Read()
    {
        if (!File.Exists(file))
            return [];
        using var values = JsonDocument.Parse(File.ReadAllText(file));
        return values.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => entry.Value.ToString());
    }
}
