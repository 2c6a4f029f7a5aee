using System.Net;
using System.Text;
using LogsProgram;
using Sdk.Analytics;
using Sdk.Delivery;
using Sdk.Logs;

namespace Game.Tests.Logs;

/// <summary>Leads from the game to a collector without a network, and notes when something came.</summary>
internal sealed class CollectorWire(Collector collector) : HttpMessageHandler
{
    private const string Key = "only-tests-sign-with-this";

    /// <summary>From now on all that the game sends comes here.</summary>
    public static CollectorWire Lay(Collector? collector = null)
    {
        var wire = new CollectorWire(collector ?? MakeCollector());
        WebPost.Current = new WebPost(wire);
        AnalyticsSettings.Instance = new AnalyticsSettings { list = "http://list.example" };
        LogSettings.Instance = new LogSettings
        {
            liveCollector = "http://live.example/",
            developmentCollector = "http://dev.example",
            developmentGateway = "http://gate.example",
            signingKey = Key,
        };
        return wire;
    }

    public static Collector MakeCollector() => new(Key);

    public static void Cut()
    {
        WebPost.Current = new WebPost();
        AnalyticsSettings.Instance = new AnalyticsSettings();
        LogSettings.Instance = new LogSettings();
        QelCommonLog.Reset();
    }

    public Collector Collector => collector;

    /// <summary>At which second of the game each request was made, and to which path.</summary>
    public List<(double Second, string Path)> Requests { get; } = [];

    /// <summary>What the server answers instead of the collector; 0 for nobody there.</summary>
    public int? Status { get; set; }

    /// <summary>What goes wrong with a request, by its number; by default nothing.</summary>
    public Func<int, Trouble> Troubles { get; set; } = _ => Trouble.None;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Requests.Add((Math.Round(Runtime.Current.Clock.RealTime, 1), request.RequestUri!.AbsolutePath));
        if (Status == 0)
            throw new HttpRequestException("nobody there");
        var trouble = Troubles(Requests.Count);
        if ((Status ?? (trouble == Trouble.Error ? 500 : trouble == Trouble.Busy ? 503 : null)) is { } refusal)
            return new HttpResponseMessage((HttpStatusCode)refusal) { Content = new StringContent("no") };
        var (status, text) = collector.Receive(request.RequestUri.AbsolutePath, await request.Content!.ReadAsStringAsync(cancellationToken));
        if (trouble == Trouble.Silence)
            throw new TaskCanceledException("no answer");
        if (trouble == Trouble.Garbage)
            text = "<html>\0}{";
        return new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(text, Encoding.UTF8) };
    }
}
