namespace Game.Platform.Cloud.Local;

/// <summary>Tells one listener about each change of a document, and only about changes.</summary>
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
