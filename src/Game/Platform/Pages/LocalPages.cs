using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;
using System.Web;
using Sdk.Consent;
using Sdk.Support;

namespace Game.Platform.Pages;

/// <summary>
/// A small web server for this machine alone, which starts when the first page is opened. The pages are in <c>content/pages</c>:
/// <c>[[Key]]</c> becomes a text in the player's language, <c>[[=name]]</c> a value for the page.
/// </summary>
public sealed class LocalPages(LocalCounter counter) : HousePages, IDisposable
{
    private const int MostBytes = 64 * 1024;   // enough for a letter of 5000 characters, each of which may take nine bytes in a form

    private const string LoopbackInTable = "0100007F";   // 127.0.0.1 in Linux's table of connections; an IPv6 address that stands for it ends in the same way
    private const string OpenInTable = "01";

    private static readonly Regex slots = new(@"\[\[(=(?<told>\w+)|(?<key>[A-Z]\w+))\]\]");

    private readonly string secret = Guid.NewGuid().ToString("N");   // part of the address; without it other pages in the same browser could act for the player
    private HttpListener? server;
    private string address = "";

    public override bool Has(string page) => page switch
    {
        LocalCounter.Coupon or LocalCounter.Help or LocalCounter.Terms or LocalCounter.Privacy => true,
        LocalCounter.Store => Runtime.Current.Options.IsForTesters,   // only for testers, since the local store takes no money
        _ => false,
    };

    public override string Open(string page)
    {
        if (server == null)
            Start();
        return server == null ? "" : $"{address}{page}";   // without the server, another program may listen at the address
    }

    protected override string HideSecret(string address) => address.Replace(secret, "…", StringComparison.Ordinal);

    public void Dispose()
    {
        server?.Close();
        if (Current == this)
            Current = null;
    }

    private static int FindFreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private void Start()
    {
        // A browser tries both addresses of "localhost", and elsewhere than on Windows another user could answer at the one that the game leaves free.
        address = $"http://{(OperatingSystem.IsWindows() ? "localhost" : "127.0.0.1")}:{FindFreePort()}/{secret}/";
        server = new HttpListener { Prefixes = { address } };
        try
        {
            server.Start();
            Listen(server).Forget();
        }
        catch (HttpListenerException error)
        {
            server = null;   // another program has taken the port meanwhile; the next page that is opened looks for a free one
            Log.Warning($"The pages of this machine cannot be shown: {error.Message}");
        }
    }

    private async Task Listen(HttpListener listener)
    {
        while (listener.IsListening)
        {
            try
            {
                Answer(await listener.GetContextAsync()).Forget();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;   // the server was stopped because the game ends
            }
        }
    }

    private async Task Answer(HttpListenerContext visit)
    {
        try
        {
            var page = visit.Request.Url!.Segments[^1];
            if (!Has(page) || visit.Request.ContentLength64 > MostBytes || !IsOfPlayer(visit.Request))
            {
                visit.Response.StatusCode = (int)HttpStatusCode.NotFound;
                visit.Response.Close();
                return;
            }
            var told = Read(visit.Request.Url.Query);
            var message = "";
            if (visit.Request.HttpMethod == "POST")
            {
                var form = Read(await ReadBody(visit.Request));
                message = counter.Answer(page, form);
                if (message == LocalCounter.Refused)
                    told = form;   // shows the form with the player's text again, so that he need not write it a second time
            }
            told["message"] = message.Length > 0 ? RowText.GetText(message) : "";
            told["user"] = counter.User;
            told["reports"] = RowText.GetText(PrivacyConsent.SendsReports ? "Page_PrivacySent" : "Page_PrivacyReports");
            told["folder"] = Runtime.Current.Options.DataFolder?.Shared ?? "";
            told["language"] = RowText.GetCultureName();   // the language by which the browser chooses fonts and checks the spelling
            visit.Response.ContentType = "text/html; charset=utf-8";
            var html = Encoding.UTF8.GetBytes(Write(page, told));
            visit.Response.ContentLength64 = html.Length;   // with the length known, the answer is sent in one piece
            await visit.Response.OutputStream.WriteAsync(html);
            visit.Response.Close();
        }
        catch (Exception error)
        {
            Log.Warning($"A page of this machine could not be shown: {error.Message}");
            visit.Response.Abort();   // ends the connection after an error, as otherwise the browser would wait for ever
        }
    }

    // Whether the request comes from the player himself. On Linux every user of the machine can read the address in the browser's command line, but the
    // system tells who owns each end of an open connection. Nobody owns one that its sender has already given up.
    private static bool IsOfPlayer(HttpListenerRequest request)
    {
        if (!OperatingSystem.IsLinux())
            return true;
        var (there, here) = ($"{LoopbackInTable}:{request.RemoteEndPoint.Port:X4}", $"{LoopbackInTable}:{request.LocalEndPoint.Port:X4}");
        var owners = ((string[])["/proc/net/tcp", "/proc/net/tcp6"])
            .Where(File.Exists)
            .SelectMany(File.ReadLines)
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(row => row[3] == OpenInTable && (Joins(row, there, here) || Joins(row, here, there)))
            .Select(row => row[7])
            .ToList();
        return owners.Count == 2 && owners[0] == owners[1];

        static bool Joins(string[] row, string from, string to) => row[1].EndsWith(from, StringComparison.Ordinal) && row[2].EndsWith(to, StringComparison.Ordinal);
    }

    private static async Task<string> ReadBody(HttpListenerRequest request)
    {
        var text = new char[MostBytes];
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        return new string(text, 0, await reader.ReadBlockAsync(text));
    }

    private static Dictionary<string, string> Read(string form)
    {
        var pairs = HttpUtility.ParseQueryString(form);
        return pairs.AllKeys.OfType<string>().ToDictionary(name => name, name => pairs[name] ?? "");
    }

    private string Write(string page, Dictionary<string, string> told)
    {
        var goods = page == LocalCounter.Store ? string.Concat(counter.GetGoods().Select(one => Fill(ReadFile("product"), one))) : "";
        var content = Fill(ReadFile(page), told).Replace("[[goods]]", goods, StringComparison.Ordinal);
        return Fill(ReadFile("frame"), told).Replace("[[content]]", content, StringComparison.Ordinal);
    }

    private static string ReadFile(string name) => File.ReadAllText(Runtime.Current.Assets.PathOf($"pages/{name}.html"));

    private static string Fill(string html, IReadOnlyDictionary<string, string> told) => slots.Replace(html, slot => WebUtility.HtmlEncode(
        slot.Groups["told"].Success ? told.GetValueOrDefault(slot.Groups["told"].Value) ?? "" : RowText.GetText(slot.Groups["key"].Value)));
}
