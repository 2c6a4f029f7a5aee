using System.Net;
using System.Text;
using LogCollector;

namespace Game.Tests.Logs;

/// <summary>Leads from the game to a collector without a network, and notes when something came.</summary>
internal sealed class CollectorWire(Collector collector) : HttpMessageHandler
{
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
