using System.Text;
using System.Text.Json;
using Engine;
using Engine.Storage;

namespace Sdk.Delivery;

/// <summary>
/// A settings file that the makers can change for all players without an update. The newest one comes from their server, and a copy of the last good one is
/// kept. Until there is one, or without a server, the file that came with the game is used.
/// </summary>
/// <param name="shipped">the file that came with the game; on the server it has the same name</param>
/// <param name="read">reads the text on any thread; throws a <see cref="JsonException"/> if it cannot be used</param>
public sealed class MakersFile<T>(string shipped, Func<string, T> read)
    where T : class, new()
{
    private readonly string address = RemoteSettings.Instance.At(Path.GetFileName(shipped));
    private readonly string copy = Runtime.Current.Options.DataFolder is { } folder ? Path.Combine(folder.Cache, Path.GetFileName(shipped)) : "";

    public bool HasServer => address.Length > 0 && copy.Length > 0;

    /// <summary>When the content last changed on this machine.</summary>
    public DateTime ChangedAt => File.GetLastWriteTimeUtc(HasCopy ? copy : shipped);

    // Whether the server has ever sent a good file.
    private bool HasCopy => HasServer && File.Exists(copy);

    /// <summary>Asks the server for the newest file. Returns why that has failed, or an empty text.</summary>
    public async Task<string> Refresh()
    {
        if (!HasServer)
            return "";
        var reply = await WebPost.Current.Get(address);
        return reply.IsSuccess ? await Runtime.Current.Background.Run(() => Keep(reply.Text)) : reply.Error;
    }

    /// <summary>The content of the newest file; empty without any.</summary>
    public Task<T> Read() => Runtime.Current.Background.Run(() =>
    {
        try
        {
            if (HasCopy)
                return read(File.ReadAllText(copy));
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            // The disk has damaged the copy. The next answer of the server replaces it.
        }
        return File.Exists(shipped) ? read(File.ReadAllText(shipped)) : new T();
    });

    private string Keep(string text)
    {
        try
        {
            read(text);
            if (!File.Exists(copy) || File.ReadAllText(copy) != text)
                WholeFile.Write(copy, file => file.Write(Encoding.UTF8.GetBytes(text)));
            return "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return error.Message;
        }
    }
}
