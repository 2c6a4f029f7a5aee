/*
 * Checks the older log helper against a collector in the same process: single logs, the queue that
 * empties itself at a hundred, and a payment with a receipt. Each test makes its own helper, which
 * has to be initialized before it can send. Arrived turns what the collector took into text,
 * including the order of the fields, while written holds the lines of the local log.
 */
using Sdk.Logs;

namespace Game.Tests.Logs;

public sealed class OlderLogTests
{
    private readonly List<string> written = [];
    private TemporaryFolder folder = null!;
    private LoggingGame game = null!;
    private QelBILogHelper log = null!;

    private IEnumerable<string> Arrived => game.Collector.Arrivals.Select(arrival => $"{arrival.Code} {arrival.Name} {arrival.Fields.ToJsonString()}");

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        game = new LoggingGame(folder.Path);
        log = new QelBILogHelper();
        Log.Written += Listen;
    }

    [TearDown]
    public void End()
    {
        // Log.Written is static and would keep calling this listener during later tests.
        Log.Written -= Listen;
        game.Dispose();
        folder.Dispose();
    }

    [Test]
    public void A_log_goes_out_at_once_and_a_hundred_together()
    {
        log.SendAccessLog("KR", "i");
        game.ExpectError("초기화되지 않았습니다");
        log.Initialize(() => "ann", isService: false, gameCode: 7);
        log.FlushLogsAsync();
        Assert.That((game.Wire.Requests.Count, written[^1]), Is.EqualTo((0, "[QelBILogHelper] 전송할 로그가 없습니다.")));

        log.SendAccessLog("KR", "i", "appstore");
        log.SendStatsLog("note", "{\"step\":1}");
        // Queues 99 logs, one short of the limit, so that the payment below is the hundredth and
        // sends them all without a flush.
        for (var i = 1; i < 100; i++)
            log.QueueAccessLog("KR", "i", "1.0");
        Assert.That((game.Wire.Requests.Count, log.QueueCount), Is.EqualTo((2, 99)));
        log.QueuePaymentLog(1200, "appstore", 0.99m, "T1");
        Assert.That((game.Wire.Requests[^1].Path, log.QueueCount), Is.EqualTo(("/dev/log/v2", 0)));
        Assert.That(written[^1], Does.EndWith("현재 큐 크기: 0"));
        // Of the 102 arrivals 99 are alike, and Distinct leaves the first of them in its place.
        Assert.That(Arrived.Distinct(), Is.EqualTo(new[]
        {
            """E_ACCESS access {"country":"KR","os":"i","market":"appstore"}""",
            """E_STATS note {"step":1}""",
            """E_ACCESS access {"country":"KR","os":"i","ver":"1.0"}""",
            """E_USER_PAY 1200 {"market":"appstore","price":0.99,"payment_id":"T1"}""",
        }));
    }

    [Test]
    public void A_receipt_reaches_the_collector_and_no_log_of_the_game()
    {
        log.Initialize(() => "ann", isService: true, gameCode: 7);
        log.SendPaymentLog(1200, "appstore", 0.99m, "gems", "proof \"1\"");
        Assert.That(Arrived, Is.EqualTo(new[] { """E_USER_PAY 1200 {"receipt":"proof \u00221\u0022","market":"appstore","product_id":"gems","price":1200}""" }));
        // The local lines name the product, but the receipt must stay out of them.
        Assert.That(string.Join('\n', written), Does.Contain("gems").And.Not.Contain("proof"));
    }

    private void Listen(LogEntry entry) => written.Add(entry.Message);
}
