using System.Net;
using System.Text;
using LogCollector;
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
        var wire = new CollectorWire(collector ?? new Collector(Key));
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

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Requests.Add((Math.Round(Runtime.Current.Clock.RealTime, 1), request.RequestUri!.AbsolutePath));
        if (Status == 0)
            throw new HttpRequestException("nobody there");
        var (status, text) = Status is { } refusal ? (refusal, "no")
            : collector.Receive(request.RequestUri.AbsolutePath, await request.Content!.ReadAsStringAsync(cancellationToken));
        return new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(text, Encoding.UTF8) };
    }
}
