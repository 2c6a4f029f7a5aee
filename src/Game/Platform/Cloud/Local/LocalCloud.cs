using System.Text.Json;
using Engine.Storage;

namespace Game.Platform.Cloud.Local;

/// <summary>
/// The server side of the local stand-in: the documents that all games on this machine share, its clock and its access rules. Each call is
/// a transaction and answers at once; <see cref="LocalDocuments"/> adds the delays and failures of a connection.
/// </summary>
public sealed class LocalCloud(DocumentStore store) : IDisposable
{
    private const string Damaged = "damaged";

    /// <summary>The server's time. Only the main thread may read it; work on other threads gets it as an argument.</summary>
    public DateTime Now => Runtime.Current.Clock.UtcNow;

    /// <summary>Whether the documents are lost at the end of the game, because the disk cannot be written.</summary>
    public bool IsInMemory => store.IsInMemory;

    /// <summary>Whether another game on this machine has written since the last call.</summary>
    public bool HasForeignChange() => store.HasForeignChange();

    /// <summary>The document; null when there is none or it cannot be read.</summary>
    public Dictionary<string, object?>? Read(string path) => store.Read(path) is { } body ? ReadOrSetAside(path, body) : null;

    public IEnumerable<(string Path, Dictionary<string, object?> Fields)> List(string collection)
    {
        foreach (var (path, body) in store.List(collection))
        {
            if (ReadOrSetAside(path, body) is { } fields)
                yield return (path, fields);
        }
    }

    /// <summary>Changes a document without checking the access rules, as the server's own functions do. The times in the changes are already filled in.</summary>
    public void Merge(string path, IReadOnlyDictionary<string, object?> changes) => Merge(path, changes, CloudValue.ServerTime);

    /// <summary>Changes a document for a signed-in player, if the access rules allow it.</summary>
    public void Merge(string? userId, string path, IReadOnlyDictionary<string, object?> changes, bool mustExist, DateTime now) => Change(() =>
    {
        var old = Read(path);
        if (mustExist && old is null)
            throw new CloudException(CloudException.NotFound, $"No document to update: {path}");
        LocalCloudRules.CheckWrite(userId, path, old, changes);
        if (IsInMemory && changes.ContainsKey("payload"))
            throw new CloudException(CloudException.Unavailable, "The disk cannot be written, so the save would end with the game");
        Merge(path, changes, now);
        return true;
    });

    /// <summary>Runs several reads and writes as one transaction.</summary>
    public T Change<T>(Func<T> change)
    {
        try
        {
            return store.Change(change);
        }
        catch (StoreBusyException error)
        {
            throw new CloudException(CloudException.Unavailable, error.Message);
        }
    }

    public void Dispose() => store.Dispose();

    private void Merge(string path, IReadOnlyDictionary<string, object?> changes, object serverTime) =>
        store.Write(path, CloudValue.Write(CloudValue.Merge(Read(path), changes, serverTime)));

    private Dictionary<string, object?>? ReadOrSetAside(string path, string body)
    {
        try
        {
            return CloudValue.Read(body);
        }
        catch (JsonException error)
        {
            Log.Warning($"[Cloud] {path} was damaged and is now {Damaged}/{path}: {error.Message}");
            store.Write($"{Damaged}/{path}", body);
            store.Delete(path);
            return null;
        }
    }
}
