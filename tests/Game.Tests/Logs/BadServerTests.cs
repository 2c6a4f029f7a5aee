/*
 * Checks the way from WebPost over HTTP to a CollectorServer, with faults that the tests choose
 * through Troubles. Start makes the game first, then the server around the game's collector, and
 * UseServer last, which points the shared WebPost and LogSettings at it. Timeouts here are real
 * seconds, while Step moves the time of the game.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using LogsProgram;
using Sdk.Delivery;
using Sdk.Logs;

namespace Game.Tests.Logs;

/// <summary>Sends logs to a real server on this machine that refuses, falls silent or answers nonsense.</summary>
public sealed class BadServerTests
{
    private TemporaryFolder folder = null!;
    private LoggingGame game = null!;
    private CollectorServer server = null!;
    private string host = "";

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        game = new LoggingGame(folder.Path);
        // Port 0 lets the system pick a free port. The listener must be closed again before the
        // server can take that port, hence the block.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            host = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        server = new CollectorServer(game.Collector, new Uri(host).Port);
        UseServer(timeoutSec: 0.2);
    }

    [TearDown]
    public void End()
    {
        game.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    [TestCase(Trouble.None, "/log/v1", 401, "not signed with this key")]
    [TestCase(Trouble.Error, "/log/v1", 500, "Something broke")]
    [TestCase(Trouble.Silence, "/log/v1", 0, "")]
    [TestCase(Trouble.None, "/elsewhere", 404, "nobody collects here")]
    public void What_goes_wrong_is_part_of_the_reply(Trouble trouble, string path, int status, string text)
    {
        server.Troubles = _ => trouble;
        // Only silence has to run into the short timeout. The other cases get 15 seconds, so that
        // a slow machine does not turn their status into 0.
        if (trouble != Trouble.Silence)
            UseServer(timeoutSec: 15);
        var reply = game.Runtime.Run(WebPost.Current.Send(host + path, "text/plain", () => "a.b.c"));
        Assert.That((reply.Status, reply.Text, reply.IsSuccess, reply.Error.Length > 0), Is.EqualTo((status, text, false, true)));
    }

    /// <summary>
    /// The first body names the same key twice, the second holds half of a surrogate pair. Both
    /// must give 400 and not an error within the server.
    /// </summary>
    [TestCase("/services", """[{"call":1,"call":2}]""")]
    [TestCase("/log/ad2", """{"evt":"\ud83d"}""")]
    public void What_the_collector_cannot_read_is_refused(string path, string body)
    {
        UseServer(timeoutSec: 5);
        Assert.That(game.Runtime.Run(WebPost.Current.Send(host + path, "text/plain", () => body)).Status, Is.EqualTo(400));
    }

    [Test]
    public void What_is_sent_has_no_power_over_the_terminal()
    {
        using var terminal = new StringWriter { NewLine = "|" };
        // Escape, line feed, bell, carriage return and backspace are spread over name, key, value
        // and fault. The writer ends its lines with "|", as a normal line end would itself count
        // as a control character.
        new Printer(terminal, hasColours: false, showsAll: true).Write(new Arrival("", "", "", "", "name\e[2J\n", new JsonObject { ["key\a"] = "value\r" }, ["fault\b"]));
        Assert.That(terminal.ToString().Where(char.IsControl), Is.Empty);
    }

    [Test]
    public void Every_log_arrives_once_and_in_order_whatever_happens()
    {
        // The number of the request picks the fault, so the values 0 to 4 take turns.
        server.Troubles = number => (Trouble)(number % 5);
        for (var start = 0; start < 4; start++)
        {
            game.Initialize(config => config.FlushIntervalSec = 5);
            for (var i = 0; i < 50; i++)
            {
                // The amounts run on from round to round, 0 to 49, then 50 to 99, up to 199, and
                // so show any loss, repetition or change of order.
                QelCommonLog.LogCurrencyIncrease("cash", (start * 50) + i, "test");
                game.Step(0.5);
            }
            game.Dispose();   // the game ends without saying goodbye, as in a crash
            // The same folder brings back the logs that were not yet confirmed, and the same
            // collector still knows what it has received.
            game = new LoggingGame(folder.Path, game.Collector);
            UseServer(timeoutSec: 0.2);
        }
        game.Initialize(config => config.FlushIntervalSec = 5);
        game.Step(120);
        // Playtime logs are left out because this test does not write them itself.
        Assert.That(
            game.Collector.Arrivals.Where(arrival => arrival.Name != "playtime").Select(arrival => arrival.Fields["amount"]!.GetValue<int>()),
            Is.EqualTo(Enumerable.Range(0, 200)));
        // Repetitions above 0 prove that some logs did come twice, and so that the collector had
        // to sort them out.
        Assert.That((game.Collector.Repetitions > 0, QelCommonLog.PendingCount), Is.EqualTo((true, 0)));
    }

    private void UseServer(double timeoutSec)
    {
        WebPost.Current = new WebPost(timeoutSec: timeoutSec);
        LogSettings.Instance.liveCollector = host;
    }
}
