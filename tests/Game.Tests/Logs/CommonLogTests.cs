/*
 * Checks what QelCommonLog sends to the collector, in which form and when, and what becomes of
 * logs while the user, the host, the server or the disk fails. A test writes logs, moves the time
 * of the game with Step, then reads the requests on the wire, the arrivals at the collector and
 * the counters. Logs written before Initialize wait for it. To play a crash, a test disposes the
 * game and makes another on the same folder, where the queue is kept; End disposes the last one.
 */
using Sdk.Logs;

namespace Game.Tests.Logs;

public sealed class CommonLogTests
{
    private TemporaryFolder folder = null!;
    private LoggingGame game = null!;

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        game = new LoggingGame(folder.Path);
    }

    [TearDown]
    public void End()
    {
        game.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// Each case holds a call, the name under which its log must arrive and the beginning of its
    /// fields. The calls run only in the test, after Initialize, not while the cases are listed.
    /// </summary>
    public static IEnumerable<TestCaseData> Kinds()
    {
        var loadout = new CommonLogLoadout(Hero: [7], Relic: [3, 9], Equipment: []);
        // A single hero is written as a plain 7, while relics stay a list. Kinds that are empty or
        // not given become [].
        const string Carried = "\"hero\":7,\"weapon_moving\":[],\"weapon_fixed\":[],\"relic\":[3,9],\"equipment\":[]";
        yield return Kind(() => QelCommonLog.Access(), "access", "\"device_id\":");
        yield return Kind(() => QelCommonLog.Register(null), "register", "\"country\":\"KR\",\"os\":\"i\",\"market\":\"appstore\",\"install_source\":[]");
        // The loadout wins over the extra field "hero", which only decides the place: 7 stands
        // before note. A null value is written as [].
        yield return Kind(() => QelCommonLog.LogStageEnter("1_2", loadout, new Dictionary<string, object?> { ["hero"] = "me", ["note"] = null }), "stage/enter",
            "\"stage_id\":\"1_2\",\"hero\":7,\"note\":[],\"weapon_moving\":[],\"weapon_fixed\":[],\"relic\":[3,9],\"equipment\":[]");
        yield return Kind(() => QelCommonLog.LogStageGiveUp(3, "1_2", 4, 50, null), "stage/giveup",
            "\"level\":3,\"stage_id\":\"1_2\",\"stage_floor\":4,\"play_time\":50,\"hero\":[],\"weapon_moving\":[]");
        yield return Kind(() => QelCommonLog.LogStageClear(true, 3, "1_2", 4, 50, loadout), "stage/clear/success",
            $"\"level\":3,\"stage_id\":\"1_2\",\"stage_floor\":4,\"result\":\"clear\",\"play_time\":50,{Carried}");
        yield return Kind(() => QelCommonLog.LogStageClear(false, 3, "1_2", 4, 50, loadout), "stage/clear/fail", "\"level\":3,\"stage_id\":\"1_2\",\"stage_floor\":4,\"result\":\"fail\"");
        // The level of the call, 5, wins over the 2 among the extra values, and the entry with an
        // empty key is dropped.
        yield return Kind(() => QelCommonLog.LogHeroUpgrade(5, new Dictionary<string, int> { ["hp"] = 3, ["level"] = 2, [""] = 1 }), "hero/upgrade", "\"level\":5,\"hp\":3,\"lid\"");
        yield return Kind(() => QelCommonLog.LogCurrencyDecrease("cash", 100, "shopBuy"), "currency/cash/decr", "\"reason\":\"shopBuy\",\"amount\":100,\"currency_type\":\"cash\"");
        // The null item is left out of the list.
        yield return Kind(() => QelCommonLog.LogShopShow("1_2", 4, [new CommonLogShopItem("relic", 7, "A", 120), null]), "shop/show",
            "\"stage_id\":\"1_2\",\"stage_floor\":4,\"items\":[{\"id\":7,\"type\":\"relic\",\"grade\":\"A\",\"price\":120}]");
        // An extra field cannot replace stage_id, but a lid given by the caller is kept.
        yield return Kind(() => QelCommonLog.LogShopBuy("1_2", 4, new CommonLogShopItem("relic", 7, "A", 120), new Dictionary<string, object?> { ["stage_id"] = "mine", ["lid"] = "own" }), "shop/buy",
            "\"stage_id\":\"1_2\",\"stage_floor\":4,\"item_type\":\"relic\",\"item_id\":7,\"item_grade\":\"A\",\"price\":120,\"lid\":\"own\",\"seq\":1,");
        // The first amount becomes the name of the log. The micros are the price times a million:
        // 15000 gives 15000000000.
        yield return Kind(() => QelCommonLog.LogPayment(15000, "gems", 15000, "KRW", "젬 \"큰\"", "₩15,000"), "15000",
            "\"product_id\":\"gems\",\"price\":15000.0,\"market\":\"appstore\",\"product_name\":\"젬 \\\"큰\\\"\",\"currency\":\"KRW\",\"amount\":15000.0,"
            + "\"optional_data\":{\"price\":\"₩15,000\",\"price_amount_micros\":15000000000,\"currency\":\"KRW\"}");
        // Here the amount in the name, 12000, differs from the price paid, 9.99 USD. The empty
        // price text is replaced by the number, and the given market by name takes the place of
        // appstore.
        yield return Kind(() => QelCommonLog.LogPayment(12000, "gems", 9.99m, "USD", "Gems", "", market: "web"), "12000",
            "\"product_id\":\"gems\",\"price\":9.99,\"market\":\"web\",\"product_name\":\"Gems\",\"currency\":\"USD\",\"amount\":9.99,"
            + "\"optional_data\":{\"price\":\"9.99\",\"price_amount_micros\":9990000,\"currency\":\"USD\"}");

        static TestCaseData Kind(Action log, string name, string fields) => new TestCaseData(log, name, fields).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Kinds))]
    public void Each_kind_arrives_as_the_collector_wants_it(Action log, string name, string fields)
    {
        game.Initialize();
        log();
        // Waiting logs go out every 30 seconds, so 31 are enough for one sending.
        game.Step(31);
        var arrival = game.Collector.Arrivals.Single();
        Assert.That((arrival.Name, arrival.UserId, arrival.Faults), Is.EqualTo((name, "ann", Array.Empty<string>())));
        // Further fields such as seq and created follow, so only the beginning is compared. The
        // relaxed encoder leaves Korean letters and the ₩ sign as they stand in the expected
        // texts.
        Assert.That(arrival.Fields.ToJsonString(new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }), Does.StartWith("{" + fields));
    }

    [Test]
    public void Logs_from_before_the_start_and_from_other_threads_keep_their_time()
    {
        // Before the start only the first 200 logs are kept, so early/200 to early/249 are lost.
        // After the start it is the other way round: a full queue drops its oldest.
        for (var i = 0; i < 250; i++)
            QelCommonLog.Log($"early/{i}", null, CommonLogCodes.UserAction);
        // An empty name and an unknown code are each refused with an error, which the test has to
        // announce.
        QelCommonLog.Log("", null, CommonLogCodes.UserAction);
        QelCommonLog.Log("early/other", null, "E_OTHER");
        game.ExpectError("비어");
        game.ExpectError("E_OTHER");
        game.Step(10);
        // The threshold lies above the 200 waiting logs, so that their number alone does not start
        // a sending.
        game.Initialize(config => config.FlushThreshold = 300);
        Assert.That(QelCommonLog.PendingCount, Is.EqualTo(200));

        var worker = new Thread(() => QelCommonLog.Log("late", new Dictionary<string, object?> { ["step"] = 1 }, CommonLogCodes.UserAction));
        worker.Start();
        // After Join the call has surely ended, so the count below shows that the log is held back
        // for the next frame, not that the thread was slow.
        worker.Join();
        Assert.That(QelCommonLog.PendingCount, Is.EqualTo(200), "it waits for the next frame");
        game.Step(31);
        Assert.That(game.ArrivedNames, Is.EqualTo(Enumerable.Range(0, 200).Select(i => $"early/{i}").Append("late")));
        // The late log was written after Step(10) and sent 31 seconds later, yet carries 12:00:10:
        // the time of the call counts, not that of the sending.
        Assert.That(game.Collector.Arrivals.Select(arrival => arrival.Fields["created"]!.ToString()).Distinct(), Is.EqualTo(new[] { "2026-01-05 12:00:00+00", "2026-01-05 12:00:10+00" }));
        // 200 early logs and the late one make 201, so the lost and refused ones have used up no
        // number.
        Assert.That(game.Collector.Arrivals[^1].Fields["seq"]!.GetValue<long>(), Is.EqualTo(201));
    }

    [Test]
    public void Payments_go_first_and_the_rest_in_batches()
    {
        game.Initialize();
        for (var i = 0; i < 150; i++)
            QelCommonLog.LogCurrencyIncrease("cash", i, "test");
        QelCommonLog.LogPayment(1200, "gems", 1, "USD", "Gems", "$1");
        game.Step(0.1);
        Assert.That(game.Wire.Requests.Select(request => request.Path), Is.EqualTo(new[] { "/log/v1", "/log/v2" }));
        // The 101 are the payment, which overtakes the logs written before it, and one batch of
        // 100. The other 50 wait until the 30 seconds are over.
        Assert.That((game.Collector.Arrivals.Count, game.ArrivedNames.First()), Is.EqualTo((101, "1200")));
        game.Step(29);
        Assert.That(game.Wire.Requests, Has.Count.EqualTo(2));
        game.Step(2);
        Assert.That((game.Collector.Arrivals.Count, QelCommonLog.PendingCount, QelCommonLogStats.Accepted), Is.EqualTo((151, 0, 151)));
    }

    [TestCase(503, true)]
    [TestCase(0, true)]
    [TestCase(429, true)]
    [TestCase(302, true, Description = "a network that wants to be signed in to")]
    [TestCase(400, false)]
    public void A_server_that_fails_is_asked_less_and_less_often_and_one_that_refuses_is_believed(int status, bool isWorthRetrying)
    {
        game.Initialize();
        QelCommonLog.LogCurrencyIncrease("cash", 1, "test");
        game.Wire.Status = status;
        game.Step(1200);
        // A refusal such as 400 is final: the log is dropped after one request and not kept for
        // another try.
        if (!isWorthRetrying)
        {
            game.ExpectError("전송 거부");
            Assert.That((game.Wire.Requests.Count, QelCommonLog.PendingCount, QelCommonLogStats.Dropped), Is.EqualTo((1, 0, 1)));
            return;
        }
        // After the first try at 30 seconds the waits are 60, 120, 240, 300 and 300: they double
        // up to five minutes.
        Assert.That(game.Wire.Requests.Select(request => Math.Round(request.Second)), Is.EqualTo(new[] { 30, 90, 210, 450, 750, 1050 }));
        game.Wire.Status = null;
        // The seventh try is due at 1350 seconds, within this step from 1200 to 1500. The six
        // before it are the retries counted below.
        game.Step(300);
        Assert.That((game.ArrivedNames.Count(), QelCommonLogStats.Retries), Is.EqualTo((1, 6)));
        QelCommonLog.LogCurrencyIncrease("cash", 1, "test");
        game.Step(31);
        Assert.That(game.ArrivedNames.Count(), Is.EqualTo(2), "after an answer all is as before");
    }

    [Test]
    public void Many_logs_do_not_hurry_a_server_that_fails()
    {
        game.Initialize();
        game.Wire.Status = 503;
        for (var second = 0; second < 200; second++)
        {
            QelCommonLog.LogCurrencyIncrease("cash", 1, "test");
            game.Step(1);
        }
        // The third try would be due at 210 seconds, and the 200 logs that have gathered do not
        // bring it forward.
        Assert.That(game.Wire.Requests.Select(request => Math.Round(request.Second)), Is.EqualTo(new[] { 30, 90 }));
        QelCommonLog.LogPayment(1200, "gems", 1, "USD", "Gems", "$1");
        // This is second 201, still within the wait, so the request can only come from the
        // payment.
        game.Step(1);
        Assert.That(game.Wire.Requests[^1].Path, Is.EqualTo("/log/v1"), "money does");
    }

    [Test]
    public void Nothing_is_sent_for_nobody_nor_without_a_host()
    {
        game.User = null;
        game.Initialize();
        QelCommonLog.LogCurrencyIncrease("cash", 1, "test");
        // Two intervals pass without a user: the log is held, and no request is made.
        game.Step(61);
        Assert.That(game.Wire.Requests, Is.Empty);
        game.User = "ben";
        // Now there is a user, but the new settings name no collector.
        LogSettings.Instance = new LogSettings();
        game.Step(61);
        Assert.That((game.Wire.Requests.Count, QelCommonLog.Endpoint), Is.EqualTo((0, "")));
    }

    [Test]
    public void What_was_not_sent_outlives_a_crash()
    {
        game.Wire.Status = 0;
        game.Initialize();
        for (var i = 0; i < 3; i++)
        {
            QelCommonLog.LogCurrencyIncrease("cash", i, "test");
            game.Step(0.1);
        }
        game.Dispose();   // the game ends without quitting, as in a crash
        var file = Path.Combine(folder.Path, "profiles", "main", "cache", "qel_common_log_queue.jsonl");
        // Adds a line with an unknown code and one that breaks off in the middle, as when a crash
        // interrupts the writing. Both must be skipped without harm to the three good lines before
        // them.
        File.AppendAllText(file, "\n{\"code\":\"E_OTHER\",\"message\":\"x\",\"vars\":\"{}\"}\n{\"code\":\"E_STA");

        game = new LoggingGame(folder.Path);
        game.Initialize();
        Assert.That(QelCommonLog.PendingCount, Is.EqualTo(3));
        game.Step(31);
        Assert.That(game.Collector.Arrivals.Select(arrival => arrival.Fields["amount"]!.GetValue<int>()), Is.EqualTo(new[] { 0, 1, 2 }));
        // Once all logs are delivered the file is gone, so the next start does not send them
        // again.
        Assert.That(File.Exists(file), Is.False);
    }

    [Test]
    public void Of_too_many_logs_the_newest_stay()
    {
        // Without a user nothing is sent, so the queue can only grow to its limit.
        game.User = null;
        game.Initialize(config => config.MaxQueueSize = 10);
        for (var i = 0; i < 35; i++)
        {
            QelCommonLog.LogCurrencyIncrease("cash", i, "test");
            game.Step(0.1);
        }
        // Of 35 logs 10 stay and 25 overflow: the amounts 0 to 24 go, 25 to 34 remain.
        Assert.That((QelCommonLog.PendingCount, QelCommonLogStats.Overflowed), Is.EqualTo((10, 25)));
        game.Dispose();
        // The new game has its default user again, so what the file kept can now be sent.
        game = new LoggingGame(folder.Path);
        game.Initialize(config => config.MaxQueueSize = 10);
        game.Step(31);
        Assert.That(game.Collector.Arrivals.Select(arrival => arrival.Fields["amount"]!.GetValue<int>()), Is.EqualTo(Enumerable.Range(25, 10)));
    }

    [Test]
    public void A_disk_that_refuses_costs_no_more_than_the_file()
    {
        var cache = Path.Combine(folder.Path, "profiles", "main", "cache");
        Directory.Delete(cache, recursive: true);
        // A file now stands where the cache folder belongs, so the queue cannot be written to
        // disk. The log must still arrive from memory.
        File.WriteAllText(cache, "in the way");
        game.Initialize();
        QelCommonLog.LogCurrencyIncrease("cash", 1, "test");
        game.Step(31);
        Assert.That(game.ArrivedNames.Count(), Is.EqualTo(1));
        File.Delete(cache);
    }
}
