/*
 * Sends single steps of an advertisement through QelAdLogHelper and compares the request word for
 * word with what the collector should get. Wire takes the place of the network: it notes address
 * and body and answers OK. Steps that must not be sent have to log an error and leave Wire empty.
 */
using System.Net;
using Sdk.Ads;
using Sdk.Ads.Reports;
using Sdk.Delivery;
using Sdk.Logs;

namespace Game.Tests.Ads;

public sealed class AdLogTests
{
    /// <summary>
    /// The end of the expected body. string.Format fills in the place and its type and turns
    /// doubled braces into single ones. The details travel as a string within the JSON, so their
    /// quotes stay escaped.
    /// </summary>
    private const string Rest = "\"tier\":\"1\",\"place\":\"{0}\",\"adunitid\":\"unit\",\"place_type\":\"{1}\",\"vars\":\"{{ \\\"net\\\": 1 }}\"}}";

    private readonly Wire wire = new();

    /// <summary>
    /// These three are static and would otherwise carry the wire and the settings into other tests.
    /// </summary>
    [TearDown]
    public void End() => (WebPost.Current, LogSettings.Instance, QelMaxHelper.Network) = (new WebPost(), new LogSettings(), null);

    /// <summary>The codes of an advertisement's steps come with the place where it is shown, those of loads and failures without one.</summary>
    [TestCase(EAdType.REWARDED_VIDEO, "S", "7", EAdType.INTERSTITIAL_AD, "1", "2")]
    [TestCase(EAdType.BANNER, "l", "-1", EAdType.UNKNOWN, "3", "3")]
    [TestCase(EAdType.APP_OPENING, "f", "-1", EAdType.APP_OPENING, "8", "8")]
    [TestCase(EAdType.REWARDED_VIDEO, "s", "0", EAdType.UNKNOWN, null, "placement 차단")]
    [TestCase(EAdType.REWARDED_VIDEO, "c", "abc", EAdType.UNKNOWN, null, "placement 차단")]
    [TestCase(EAdType.REWARDED_VIDEO, "x", "7", EAdType.UNKNOWN, null, "evt 차단")]
    public void Records_are_sent_as_the_collector_reads_them(EAdType type, string code, string place, EAdType placeType, string? sentType, string expected)
    {
        using var game = new TestGame();
        WebPost.Current = new WebPost(wire);
        LogSettings.Instance = new LogSettings { liveCollector = "http://live.example/" };
        QelMaxHelper.InitializeAdLog(() => "anna", () => "1", 42, isService: true);
        game.Run(QelAdLogHelper.Instance.SendAdsLog(type, code, place, "unit", placeType, """{ "net": 1 }"""));
        // Without a sent type the step must be refused, and expected holds the text of the error
        // instead of the type of the place.
        if (sentType == null)
        {
            game.ExpectError(expected);
            Assert.That(wire.Sent, Is.Empty);
            return;
        }
        // The code goes out in lower case, so "S" arrives as "s".
        Assert.That(wire.Sent, Is.EqualTo(new[]
        {
            $"http://live.example/log/ad2 {{\"game_code\":42,\"user_id\":\"anna\",\"os\":\"a\",\"type\":\"{sentType}\",\"evt\":\"{code.ToLowerInvariant()}\","
                + string.Format(System.Globalization.CultureInfo.InvariantCulture, Rest, place, expected),
        }));
    }

    private sealed class Wire : HttpMessageHandler
    {
        public List<string> Sent { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Sent.Add($"{request.RequestUri} {await request.Content!.ReadAsStringAsync(cancellationToken)}");
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("OK") };
        }
    }
}
