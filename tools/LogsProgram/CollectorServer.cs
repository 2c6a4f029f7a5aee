using System.Net;
using System.Text;

namespace LogsProgram;

/// <summary>Makes a collector available on this machine's network, with the files that the makers can change without an update.</summary>
public sealed class CollectorServer : IDisposable
{
    private static readonly string[] makersFiles = ["remote.json", "GlobalMail.json"];

    private readonly HttpListener listener = new();
    private readonly Collector collector;
    private int requests;

    public CollectorServer(Collector collector, int port)
    {
        this.collector = collector;
        listener.Prefixes.Add($"http://localhost:{port}/");
        listener.Start();
        Task.Run(Listen);   // on other threads, so that it can answer a game that waits
    }

    /// <summary>The fault for each request, by its number; none by default.</summary>
    public Func<int, Trouble> Troubles { get; set; } = _ => Trouble.None;

    /// <summary>The folder with the makers' files; null for none.</summary>
    public string? Files { get; init; }

    public void Dispose() => listener.Close();

    private async Task Listen()
    {
        while (listener.IsListening)
        {
            try
            {
                _ = Answer(await listener.GetContextAsync());
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;   // the server was closed
            }
        }
    }

    private async Task Answer(HttpListenerContext request)
    {
        try
        {
            var body = await new StreamReader(request.Request.InputStream, Encoding.UTF8).ReadToEndAsync();
            var trouble = Troubles(Interlocked.Increment(ref requests));
            var (status, text) = trouble switch
            {
                Trouble.Error => (500, "Something broke"),
                Trouble.Busy => (503, "Come back later"),
                _ => ReadFile(request.Request.Url!.AbsolutePath) ?? collector.Receive(request.Request.Url.AbsolutePath, body),
            };
            if (trouble == Trouble.Silence)
                return;   // the request stays open until the game gives up
            request.Response.StatusCode = status;
            request.Response.ContentType = "application/json";
            await request.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(trouble == Trouble.Garbage ? "<html>\0}{" : text));
            request.Response.Close();
        }
        catch (Exception error) when (error is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The game has closed the connection.
        }
    }

    private (int, string)? ReadFile(string path) => Files != null && makersFiles.Contains(path.TrimStart('/')) ? (200, File.ReadAllText(Files + path)) : null;
}

/// <summary>Faults between a game and its collector.</summary>
public enum Trouble
{
    None,
    Error,
    Busy,

    /// <summary>The logs arrive, but no answer is sent.</summary>
    Silence,

    /// <summary>The logs arrive, but the answer is unreadable.</summary>
    Garbage,
}
