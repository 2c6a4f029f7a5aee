using System.Text.Json;
using Engine;
using Sdk.Delivery;

namespace Sdk.Remote;

/// <summary>
/// The remote service: the values are in a JSON file, which comes from the makers' server or, without one, with the game. Changes are noticed while the game
/// runs.
/// </summary>
public sealed class FileRemoteConfig(string shipped) : IRemoteConfigService
{
    private const double SecondsBetweenLooks = 2;
    private const double SecondsBetweenQuestions = 300;   // how often the server is asked

    private readonly MakersFile<Dictionary<string, string>> file = new(shipped, Parse);
    private Dictionary<string, string> defaults = [];
    private Dictionary<string, string> fetched = [];
    private Dictionary<string, string> active = [];
    private bool isWatching;

    public event Action<RemoteUpdate>? Updated;

    public RemoteInfo Info { get; private set; }

    private static double Now => Runtime.Current.Clock.RealTime;

    public async Task<DependencyStatus> CheckDependencies()
    {
        if (!isWatching)
            Watch().Forget();
        isWatching = true;
        if (file.HasServer)
            fetched = await file.Read();   // the values of an earlier start, or those that came with the game, serve until the server answers
        return DependencyStatus.Available;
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
        if (await file.Refresh() is { Length: > 0 } reason)
            throw new IOException(reason);
        fetched = await file.Read();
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
        var (seenAt, nextQuestion) = (file.ChangedAt, Now + SecondsBetweenQuestions);
        while (true)
        {
            await Wait.RealSeconds(SecondsBetweenLooks);
            if (Now >= nextQuestion)
            {
                nextQuestion = Now + SecondsBetweenQuestions;
                if (await file.Refresh() is { Length: > 0 } reason)
                    Log.Warning($"[Remote] The settings stay as they were: {reason}");
            }
            if (file.ChangedAt == seenAt)
                continue;
            seenAt = file.ChangedAt;
            try
            {
                fetched = await file.Read();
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

    // Values that are not texts are read as their JSON text.
    private static Dictionary<string, string> Parse(string text)
    {
        using var values = JsonDocument.Parse(text, new JsonDocumentOptions { AllowDuplicateProperties = false });
        return values.RootElement.ValueKind == JsonValueKind.Object
            ? values.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => entry.Value.ToString())
            : throw new JsonException("The settings are no object");
    }
}
