/*
 * Plays four evenings with a computer player while requests fail, the program is killed and the
 * network is gone, then compares what the collector got with what the game reported. Play launches
 * the game, registers the Witness as a tracker and lets the player act frame by frame. The Witness
 * notes the reports inside the game, while one Collector gathers the arrivals of all evenings.
 * Each evening hands its profile to the next, so logs that one could not send can still go out on
 * a later one.
 */
using Game.Tests.Start;
using LogsProgram;

namespace Game.Tests.Logs;

/// <summary>Lets the computer play some evenings while everything goes wrong on the way to the collector.</summary>
[Category("Slow")]
public sealed class EveningTests
{
    private static readonly int minutes = TestRun.IsLong ? 60 : 2;   // the length of each evening
    private static readonly DateTime firstEvening = new(2026, 3, 2, 18, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Witness and collector last through all four evenings, because a log reported on one may
    /// arrive on another.
    /// </summary>
    private readonly Witness witness = new();
    private readonly Collector collector = CollectorWire.MakeCollector();
    private TemporaryFolder folder = null!;
    private CollectorWire wire = null!;

    [SetUp]
    public void Begin()
    {
        folder = new TemporaryFolder();
        wire = CollectorWire.Lay(collector);
    }

    [TearDown]
    public void End()
    {
        CollectorWire.Cut();
        folder.Dispose();
    }

    [Test]
    public void Whatever_is_reported_arrives_once_and_in_order()
    {
        // The remainder makes the values 0 to 4 take turns, so number 7 gets trouble 2. The
        // pattern is the same in each run.
        wire.Troubles = number => (Trouble)(number % 5);
        var profile = Play(Path.Combine(folder.Path, "player"), day: 0);
        profile = Play(profile, day: 1, isKilled: true);
        profile = Play(profile, day: 2, isKilled: true, isOffline: true);
        // The last evening has no trouble, so whatever is still kept can get through before the
        // checks.
        wire.Troubles = _ => Trouble.None;
        Play(profile, day: 6);

        var arrivals = collector.Arrivals;
        Assert.That(arrivals.SelectMany(arrival => arrival.Faults.Select(fault => $"{arrival.Name}: {fault}")), Is.Empty);
        Assert.That(collector.Repetitions, Is.Positive, "an answer was lost, and the logs came again");
        Assert.That(FindGaps(), Is.Empty);
        // Compared as a sequence with amounts, so a currency log that is lost, doubled or out of
        // order fails here.
        Assert.That(arrivals.Where(arrival => arrival.Name.StartsWith("currency/", StringComparison.Ordinal)).Select(arrival => $"{arrival.Name} {arrival.Fields["amount"]}"),
            Is.EqualTo(witness.Currencies));
        // Compares the kinds that the witness has counted, each by service and name.
        foreach (var (service, name, told) in witness.Told)
            Assert.That(arrivals.Count(arrival => arrival.From == service && arrival.Name == name), Is.EqualTo(told), $"{service}: {name}");
        Assert.That(arrivals.Where(arrival => arrival.From == "").Select(arrival => arrival.Name), Is.SupersetOf(
            new[] { "access", "register", "playtime", "stage/enter", "stage/clear/success" }));
        TestContext.Out.WriteLine($"{arrivals.Count} reports, {collector.Repetitions} came again; {string.Join(", ", arrivals.GroupBy(one => $"{one.From} {one.Name}").Select(kind => $"{kind.Key} {kind.Count()}"))}");
    }

    // Finds numbers missing between logs, which each start counts from one. Logs made before the player had signed in wait for him, and may arrive later than others.
    private IEnumerable<string> FindGaps()
    {
        // The time of creation is sorted as text, and the number settles ties. Numbers 1, 2, 4
        // give "4 after 2", and a second 2 is told as well, while a 1 is taken for a new start.
        var last = 0;
        foreach (var arrival in collector.Arrivals.Where(arrival => arrival.From == "").OrderBy(arrival => $"{arrival.Fields["created"]}").ThenBy(NumberOf))
        {
            var number = NumberOf(arrival);
            if (number != last + 1 && number != 1)
                yield return $"{number} after {last}: {arrival.Name}";
            last = number;
        }

        static int NumberOf(Arrival arrival) => arrival.Fields["seq"]!.GetValue<int>();
    }

    // Plays an evening. Returns the profile with which the next one goes on.
    private string Play(string profile, int day, bool isKilled = false, bool isOffline = false)
    {
        // Set anew for each evening, so the one after the offline evening is connected again.
        wire.Status = isOffline ? 0 : null;
        using var game = new LaunchedGame(profile, utcStart: firstEvening.AddDays(day));
        // The tracker may appear only some frames after the launch. The witness has to be
        // registered before the player acts, or reports would arrive that it has never counted.
        game.RunUntil(() => game.Framework.GetService<ITracker>() != null);
        ((ATracking)game.Framework.GetService<ITracker>()!).Register(witness);
        // The seed depends on the day alone: each evening has its own, and it is the same in every
        // run.
        var player = new AutoPlayer.Player(game.Runtime, seed: 1 + day);
        // At 60 frames a second, 2 minutes are 7200 frames.
        for (var frames = minutes * 3600; frames > 0; frames--)
        {
            player.Think();
            game.Runtime.RunFrame(1 / 60.0);
        }
        if (isKilled)
        {
            game.Step(0.5);   // the last reports have just been written, which happens every half minute
            return game.Kill();
        }
        game.Step(65);   // twice the time for which logs are collected before they are sent
        game.Runtime.Application.End();
        game.ForgetErrors("[QelAdLogHelper]");   // logs of advertisements are not kept when they cannot be sent
        return profile;
    }

    /// <summary>Records what the game reports to outside services.</summary>
    private sealed class Witness : ITracker
    {
        /// <summary>
        /// Keyed by the service and the name under which the same report shows up at the collector,
        /// so that both sides can be counted against each other.
        /// </summary>
        private readonly Dictionary<(string Service, string Name), int> told = [];

        public List<string> Currencies { get; } = [];

        public IEnumerable<(string Service, string Name, int Told)> Told => told.Select(entry => (entry.Key.Service, entry.Key.Name, entry.Value));

        public void LogEvent(EventParam param)
        {
            // Both names are translated into those that arrive. Other events are not counted and
            // therefore not compared.
            if (param.Name == "BaseCampTraining")
                Count("Firebase", "af_training_basecamp");
            else if (param.Name == "Signup")
                Count("Firebase", "sign_up");
        }

        public void LogStep(string step) { }

        public void LogProgressionStart(ContentsParam param) => Count("GameAnalytics", "progression start");

        public void LogProgressionComplete(ContentsParam param) => Count("GameAnalytics", "progression complete");

        public void LogProgressionFail(ContentsParam param) => Count("GameAnalytics", "progression fail");

        public void LogCurrencyEarned(CurrencyParam param) => Note(param, "incr");

        public void LogCurrencySpent(CurrencyParam param) => Note(param, "decr");

        public void LogScore(ScoreParam param) => Count("Firebase", param.Contents == "TopCombat" ? "post_score" : "af_level_achieved");

        public void LogPurchase(InAppPurchaseParam param) => Count("Firebase", "purchase");

        /// <summary>
        /// Besides counting, this keeps way and amount in the form that the test builds from the
        /// arrivals, because for currencies the order and the amounts are checked too.
        /// </summary>
        private void Note(CurrencyParam param, string way)
        {
            Count("GameAnalytics", way == "incr" ? "resource source" : "resource sink");
            Currencies.Add($"currency/{ACommonLog.ToSnakeCase(param.Currency)}/{way} {param.CurrencyAmount}");
        }

        private void Count(string service, string name, int more = 1) => told[(service, name)] = told.GetValueOrDefault((service, name)) + more;
    }
}
