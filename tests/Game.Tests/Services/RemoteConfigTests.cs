using System.Net;
using System.Net.Http.Headers;
using Engine.Storage;
using Game.Services.Remote;
using Sdk.Delivery;
using Sdk.Remote;

namespace Game.Tests.Services;

public sealed class RemoteConfigTests
{
    private TemporaryFolder folder = null!;
    private TestGame game = null!;

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        Open();
    }

    [TearDown]
    public void End()
    {
        game.Dispose();
        folder.Dispose();
        (RemoteSettings.Instance, WebPost.Current) = (new RemoteSettings(), new WebPost());
    }

    [Test]
    public void A_change_of_the_file_reaches_the_game_while_it_runs()
    {
        Write("""{ "ad_policy_config": { "sec_npu_to_npu2": 60, "PU": { "daily_cap": 2, "dungeon_per_ad": 3 } } }""");
        var config = game.Place(new RemoteConfigFirebase());
        game.Step(1);
        Assert.That((config.Config?.sec_npu_to_npu2, config.Config?.PU?.dungeon_per_ad, config.Config?.NPU1), Is.EqualTo((60, 3, (InfoInterstitialAd?)null)));

        game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(-1));   // the player has set his computer's clock back
        Write("""{ "ad_policy_config": "{\"sec_npu_to_npu2\": 90}" }""", minutesLater: 1);
        game.Step(5);
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(90));
        Write("{ half a fi", minutesLater: 2);
        game.Step(5);
        game.ExpectError("Config update error");
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(90));
        Write("[]", minutesLater: 3);
        game.Step(5);
        game.ExpectError("Config update error");
        Write("{}", minutesLater: 4);
        game.Step(5);
        Assert.That(config.HasConfig(), Is.False);
    }

    [Test]
    public void The_makers_server_changes_it_and_what_it_last_said_rightly_stays()
    {
        var server = new Server { Answer = """{ "ad_policy_config": { "sec_npu_to_npu2": 1 } }""" };
        WebPost.Current = new WebPost(server);
        RemoteSettings.Instance = new RemoteSettings { address = "https://makers.example/kova/" };
        Write("""{ "ad_policy_config": { "sec_npu_to_npu2": 60 } }""");
        game.Dispose();
        Open();
        var config = game.Place(new RemoteConfigFirebase());
        game.Step(1);
        Assert.That((config.Config?.sec_npu_to_npu2, server.Asked), Is.EqualTo((1, "https://makers.example/kova/remote.json")));

        server.Answer = """{ "ad_policy_config": { "sec_npu_to_npu2": 2 } }""" + new string(' ', 500_000);   // letters to all players become as long
        game.Step(310);
        foreach (var broken in new[] { "", "[]", "{ half", """{ "ad_policy_config": 1, "ad_policy_config": 2 }""", $$"""{ "ad_policy_config": "{{new string(' ', 17_000_000)}}" }""", null })
        {
            server.Answer = broken;
            game.Step(310);
            Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(2), $"after {broken?.Length} signs");
        }

        game.Dispose();
        Open();
        config = game.Place(new RemoteConfigFirebase());
        game.Step(1);
        game.ExpectError("Fetch failed");
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(2), "at the next start, while the server is down");
    }

    [Test]
    public void Until_the_server_has_answered_the_file_of_the_game_counts()
    {
        var server = new Server();
        WebPost.Current = new WebPost(server);
        RemoteSettings.Instance = new RemoteSettings { address = "https://makers.example/kova/" };
        Write("""{ "ad_policy_config": { "sec_npu_to_npu2": 60 } }""");
        game.Dispose();
        Open();
        var config = game.Place(new RemoteConfigFirebase());
        game.Step(1);
        game.ExpectError("Fetch failed");
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(60));
        game.Step(310);
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(60));
        server.Answer = """{ "ad_policy_config": { "sec_npu_to_npu2": 2 } }""";
        game.Step(310);
        Assert.That(config.Config?.sec_npu_to_npu2, Is.EqualTo(2));
    }

    [TestCase("https://makers.example/kova", "https://makers.example/kova/remote.json")]
    [TestCase("http://localhost:8610", "http://localhost:8610/remote.json")]
    [TestCase("http://makers.example", "")]
    [TestCase("file:///etc", "")]
    [TestCase("", "")]
    public void Nobody_on_the_way_can_answer_for_the_makers(string address, string expected)
    {
        Assert.That(new RemoteSettings { address = address }.At("remote.json"), Is.EqualTo(expected));
        if (address.Length > 0 && expected.Length == 0)
            game.ExpectError("need an address with https");
    }

    [TestCase("KRW", 2.5, true, 3)]
    [TestCase("krw", -2.5, true, -3)]
    [TestCase("usd", 1, true, 1000)]
    [TestCase("EUR", 1, false, 0, Description = "no rate")]
    [TestCase("JPY", 1, false, 0, Description = "its name is not in capitals")]
    [TestCase("USD", 1e9, false, 0, Description = "too much")]
    [TestCase("", 1, false, 0)]
    public void Prices_are_told_in_won(string currency, decimal price, bool isKnown, int expected)
    {
        Write("""{ "exchange_rate_krw": { "USD": 1000, "jpy": 9 } }""");
        game.Place(new RemoteConfigFirebase());
        game.Step(1);
        Assert.That((RemoteConfigFirebase.ToKrw(price, currency, out var won), won), Is.EqualTo((isKnown, expected)));
    }

    [TestCase("", true)]
    [TestCase("1.0", true)]
    [TestCase("0.9", true)]
    [TestCase("1.1", false)]
    [TestCase("2", false)]
    [TestCase("soon", true)]
    public void Too_old_a_version_is_refused(string least, bool expected)
    {
        Assert.That(game.Runtime.Application.Version, Does.StartWith("1.0"));
        Write($$"""{ "MIN_VERSION": "{{least}}", "REVIEW_BUILD": "true" }""");
        game.Place(new RemoteConfigFirebase());
        var check = game.Place(new RemoteConfigGameAnalytics());
        bool? answer = null;
        check.CheckMinVersion(passed => answer = passed);
        Assert.That(answer, Is.True, "nothing is known yet");
        game.Step(1);
        check.CheckMinVersion(passed => answer = passed);
        Assert.That((answer, check.IsReviewBuild()), Is.EqualTo((expected, false)));
    }

    private void Open()
    {
        game = new TestGame(options: new RuntimeOptions { DataFolder = new DataFolder(folder.Path) });
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(Path.Combine(folder.Path, "remote.json")));
    }

    private void Write(string json, int minutesLater = 0)
    {
        folder.Write("remote.json", json);
        File.SetLastWriteTimeUtc(Path.Combine(folder.Path, "remote.json"), new DateTime(2026, 1, 5, 12, minutesLater, 0, DateTimeKind.Utc));
    }

    private sealed class Server : HttpMessageHandler
    {
        /// <summary>The file on the server; null while it is down.</summary>
        public string? Answer { get; set; }

        public string Asked { get; private set; } = "";

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked = request.RequestUri!.AbsoluteUri;
            return Task.FromResult(Answer == null
                ? new HttpResponseMessage(HttpStatusCode.ServiceUnavailable)
                : new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(Answer, new MediaTypeHeaderValue("application/json", "utf8")) });   // not quite its name, but many servers call it so
        }
    }
}
