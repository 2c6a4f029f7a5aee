using System.Net;

namespace Game.Tests.Timers;

public sealed class ServerClockTests
{
    private static readonly Uri address = new("https://time.example");
    private readonly List<double> askedAt = [];
    private TestGame game = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        game.Runtime.Settings.SetText("TimeZone", "Asia/Seoul");
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void It_asks_again_a_second_later_each_time_until_a_good_answer_comes()
    {
        var answers = new Queue<Func<HttpResponseMessage>>([
            () => throw new HttpRequestException("nobody there"),
            () => Answer(HttpStatusCode.InternalServerError, "Mon, 05 Jan 2026 20:00:00 GMT"),
            () => Answer(HttpStatusCode.OK, "yesterday"),
            () => Answer(HttpStatusCode.OK, "Mon, 01 Jan 0001 00:00:00 GMT"),
            () => Answer(HttpStatusCode.OK, "Tue, 06 Jan 2026 20:30:05 GMT"),
        ]);
        var time = game.Run(ServerClock.GetSyncLocalTimeAsync(address, network: new Network(() =>
        {
            askedAt.Add(game.Runtime.Clock.GameTime);
            return answers.Dequeue()();
        })));
        Assert.That(time, Is.EqualTo(new DateTime(2026, 1, 7, 5, 30, 5)));
        Assert.That(askedAt.Zip(askedAt.Skip(1), (one, next) => Math.Round(next - one)), Is.EqualTo(new[] { 1, 2, 3, 4 }));
    }

    [Test]
    public void The_first_time_zone_is_kept_and_an_unknown_one_is_replaced()
    {
        var noon = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Assert.That(ServerClock.ToStoredTimeZone(noon).Hour, Is.EqualTo(21));
        game.Runtime.Settings.SetText("TimeZone", "Nowhere/Land");
        Assert.That(ServerClock.ToStoredTimeZone(noon), Is.EqualTo(noon.ToLocalTime()));
        game.Runtime.Settings.Delete("TimeZone");
        ServerClock.ToStoredTimeZone(noon);
        Assert.That(game.Runtime.Settings.GetText("TimeZone"), Is.EqualTo(TimeZoneInfo.Local.Id));
    }

    [Test]
    public void Without_a_server_the_game_follows_the_computer()
    {
        Assert.That(game.Framework.IsTimeSynced(), Is.True);
        var before = game.Framework.GetNow();
        game.Step(2);
        Assert.That((game.Framework.GetNow() - before).TotalSeconds, Is.EqualTo(2).Within(0.001));
    }

    [Test]
    public void Whoever_plays_through_the_night_in_which_summer_ends_has_his_midnight_in_time()
    {
        game.Runtime.Settings.SetText("TimeZone", "Europe/Berlin");
        game.Runtime.Clock.TurnCalendar(new DateTime(2026, 10, 25, 0, 30, 0, DateTimeKind.Utc) - game.Runtime.Clock.UtcNow);
        var framework = game.Place(new TestFramework());
        Assert.That(framework.GetNow().Hour, Is.EqualTo(2));
        game.Runtime.Clock.TurnCalendar(TimeSpan.FromHours(22));
        Assert.That(framework.GetNow().Date, Is.EqualTo(new DateTime(2026, 10, 25)), "half an hour is left");
    }

    [TestCase("http://127.0.0.1:1", false)]
    [TestCase("127.0.0.1", true, Description = "which is no whole address")]
    public void With_a_server_nothing_but_its_answer_counts(string server, bool isRefused)
    {
        game.Dispose();
        using var content = new TemporaryFolder();
        content.Write("settings/build.json", $$"""{ "timeServer": "{{server}}" }""");
        game = new TestGame(options: new RuntimeOptions { ContentFolder = content.Path });
        game.Step(10);
        Assert.That(game.Framework.IsTimeSynced(), Is.EqualTo(isRefused));
        if (isRefused)
            game.ExpectError("must be a whole address");
    }

    [Test]
    public void After_a_sleep_of_the_computer_the_server_is_asked_again()
    {
        game.Dispose();
        var firstAnswer = new TaskCompletionSource<DateTime?>();
        game = new TestGame(time: firstAnswer.Task);
        firstAnswer.SetResult(new DateTime(2026, 1, 5, 22, 0, 0));
        game.Framework.Time = Task.FromResult<DateTime?>(new DateTime(2026, 1, 6, 6, 0, 0));
        game.Step(90);
        Assert.That(game.Framework.GetNow().Hour, Is.EqualTo(22), "nobody has slept");
        game.Runtime.Clock.TurnCalendar(TimeSpan.FromHours(8));
        game.Step(1);
        Assert.That(game.Framework.GetNow().Hour, Is.EqualTo(6));
    }

    [Test]
    public void An_answer_that_was_on_its_way_while_the_computer_slept_is_too_old()
    {
        game.Dispose();
        var answer = new TaskCompletionSource<DateTime?>();
        game = new TestGame(time: answer.Task);
        game.Step(1);
        game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(7));
        game.Framework.Time = Task.FromResult<DateTime?>(new DateTime(2026, 1, 12));
        answer.SetResult(new DateTime(2026, 1, 5));
        game.Step(1);
        Assert.That(game.Framework.GetNow().Day, Is.EqualTo(12));
    }

    private static HttpResponseMessage Answer(HttpStatusCode status, string date)
    {
        var answer = new HttpResponseMessage(status);
        answer.Headers.TryAddWithoutValidation("Date", date);
        return answer;
    }

    private sealed class Network(Func<HttpResponseMessage> answer) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Assert.That(request.Method, Is.EqualTo(HttpMethod.Head));
            return Task.FromResult(answer());
        }
    }
}
