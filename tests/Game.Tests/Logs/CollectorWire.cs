using System.Net;
using System.Text;
using LogsProgram;
using Sdk.Analytics;
using Sdk.Delivery;
using Sdk.Logs;

namespace Game.Tests.Logs;

/// <summary>Connects the game to a collector without a network, and records the requests.</summary>
internal sealed class CollectorWire(Collector collector) : HttpMessageHandler
{
    private const string Key = "only-tests-sign-with-this";

    /// <summary>Connects the game. From now on all its logs come here.</summary>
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

    /// <summary>The time of each request, in seconds of the game, and its path.</summary>
    public List<(double Second, string Path)> Requests { get; } = [];

    /// <summary>The status with which the server answers instead of the collector; 0 when there is no server.</summary>
    public int? Status { get; set; }

    /// <summary>The fault for each request, by its number; none by default.</summary>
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
