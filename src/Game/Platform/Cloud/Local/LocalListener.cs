namespace Game.Platform.Cloud.Local;

/// <summary>Reports a document to one listener, but only when it has changed.</summary>
internal sealed class LocalListener(string path, Action<CloudSnapshot> changed, List<LocalListener> listeners) : IDisposable
{
    private string? last;

    public string Path => path;

    public async Task Report(CloudSnapshot snapshot)
    {
        var now = await Runtime.Current.Background.Run(() =>
            $"{snapshot.IsFromCache} {snapshot.HasPendingWrites} {(snapshot.Fields is null ? "" : CloudValue.Write(snapshot.Fields))}");
        if (now == last || !listeners.Contains(this))
            return;
        last = now;
        changed(snapshot);
    }

    public void Dispose() => listeners.Remove(this);
}
