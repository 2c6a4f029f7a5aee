using Engine.Storage;

namespace Game.Platform.Cloud.Local;

/// <summary>
/// One device's view of the <see cref="LocalCloud"/>. It remembers the documents it has seen, shows its own writes at once, and sends them
/// in order as soon as there is a connection. Writes that still wait when the game ends are lost.
/// </summary>
public sealed class LocalDocuments(LocalCloud cloud, DocumentStore cache, CloudConnection connection, Func<string?> userId) : ICloudDocuments
{
    private const double SecondsBetweenLooks = 0.1;

    private readonly List<(string Path, IReadOnlyDictionary<string, object?> Changes)> pending = [];
    private readonly List<LocalListener> listeners = [];
    private readonly Dictionary<string, string?> remembered = [];   // the text of each document that the cache holds or is about to hold
    private Task lastWrite = Task.CompletedTask;
    private Task lastRemembered = Task.CompletedTask;
    private Task lastReport = Task.CompletedTask;
    private bool isWatching;

    public async Task<CloudSnapshot> Get(string path) => await Read(path, isOnline: await connection.Reach());

    public async Task<CloudSnapshot> GetFromServer(string path)
    {
        await connection.ReachOrFail();
        return await Read(path, isOnline: true);
    }

    public Task SetMerged(string path, IReadOnlyDictionary<string, object?> fields) => Write(path, fields, mustExist: false);

    public Task Update(string path, IReadOnlyDictionary<string, object?> fields) => Write(path, fields, mustExist: true);

    public async Task<IReadOnlyList<CloudSnapshot>> Query(CloudQuery query)
    {
        var isOnline = await connection.Reach();
        if (isOnline)
            LocalCloudRules.CheckRead(userId(), query.Collection);
        if (isOnline && query.Collection == LocalPost.Collection)
            await LocalPost.Deliver(cloud);
        var found = await Runtime.Current.Background.Run(() => isOnline ? cloud.List(query.Collection).ToList() : ListCache(query.Collection));
        if (isOnline)
        {
            foreach (var (path, fields) in found)
                Remember(path, CloudValue.Write(fields));
        }
        return found
            .Where(document => query.FilterField is null || query.FilterValues.Contains(document.Fields.GetValueOrDefault(query.FilterField)))
            .Where(document => document.Fields.ContainsKey(query.OrderByDescending))
            .OrderByDescending(document => document.Fields[query.OrderByDescending] as DateTime?)
            .Take(query.Limit)
            .Select(document => new CloudSnapshot(document.Path, document.Fields, IsFromCache: !isOnline))
            .ToList();
    }

    public IDisposable Listen(string path, Action<CloudSnapshot> changed)
    {
        var listener = new LocalListener(path, changed, listeners);
        listeners.Add(listener);
        if (!isWatching)
            Watch().Forget();
        return listener;
    }

    private async Task Write(string path, IReadOnlyDictionary<string, object?> changes, bool mustExist)
    {
        var before = lastWrite;
        var sent = new TaskCompletionSource();
        lastWrite = sent.Task;
        pending.Add((path, changes));
        Report();
        try
        {
            await before;
            while (!await connection.Reach())
                await Wait.Until(() => connection.IsOnline);
            var (user, now) = (userId(), cloud.Now);
            await Runtime.Current.Background.Run(() => cloud.Merge(user, path, changes, mustExist, now));   // in the background, since it takes longer than a frame
        }
        finally
        {
            pending.Remove((path, changes));
            sent.SetResult();
            Report();
        }
    }

    private async Task Watch()
    {
        isWatching = true;
        Report();
        while (listeners.Count > 0)
        {
            await Wait.RealSeconds(SecondsBetweenLooks);
            if (connection.IsOnline && cloud.HasForeignChange())
                Report();
        }
        isWatching = false;
    }

    private void Report()
    {
        foreach (var listener in listeners.ToArray())
            lastReport = ReportAfter(lastReport, listener);
    }

    // Reports a document only after the report before has ended, so that every listener hears the newest state last.
    private async Task ReportAfter(Task before, LocalListener listener)
    {
        await before;
        try
        {
            await listener.Report(await Read(listener.Path, connection.IsOnline));
        }
        catch (CloudException error)
        {
            listener.Dispose();   // the account has changed, and this listener waits for a document of the previous account
            Log.Warning($"[Cloud] No longer listening to {listener.Path}: {error.Message}");
        }
        catch (Exception error)
        {
            Log.Warning($"[Cloud] A change of {listener.Path} was not heard: {error.Message}");   // the listener has failed this time, but is still told of the next change
        }
    }

    private List<(string Path, Dictionary<string, object?> Fields)> ListCache(string collection) =>
        cache.List(collection).Select(document => (document.Path, CloudValue.Read(document.Body))).ToList();

    // Reads in the background, because a save is large and this also happens during fights.
    private async Task<CloudSnapshot> Read(string path, bool isOnline)
    {
        if (isOnline)
            LocalCloudRules.CheckRead(userId(), path);
        var isKnown = remembered.TryGetValue(path, out var known);
        var (fields, body) = await Runtime.Current.Background.Run(() =>
        {
            if (isOnline)
                return cloud.Read(path) is { } read ? (read, CloudValue.Write(read)) : default;
            var cached = isKnown ? known : cache.Read(path);
            return (cached is null ? null : CloudValue.Read(cached), cached);
        });
        if (isOnline)
            Remember(path, body);
        var hasPending = false;
        foreach (var write in pending)
        {
            if (write.Path != path)
                continue;
            hasPending = true;
            fields = CloudValue.Merge(fields, write.Changes, serverTime: null);
        }
        return new CloudSnapshot(path, fields, IsFromCache: !isOnline, hasPending);
    }

    private void Remember(string path, string? body)
    {
        if (remembered.TryGetValue(path, out var known) && known == body)
            return;
        remembered[path] = body;
        lastRemembered = StoreAfter(lastRemembered, path, body);
    }

    // Stores a document only after the one before is stored, so that the newest state stays in the cache.
    private async Task StoreAfter(Task before, string path, string? body)
    {
        await before;
        try
        {
            await Runtime.Current.Background.Run(() =>
            {
                if (body is null)
                    cache.Delete(path);
                else
                    cache.Write(path, body);
            });
        }
        catch (Exception error)
        {
            Log.Warning($"[Cloud] {path} is remembered until the game ends: {error.Message}");
        }
    }
}
