namespace Game.Tests.Services;

public sealed class TrackingTests
{
    private readonly List<string> reports = [];
    private TestGame game = null!;
    private ATracking hub = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        hub = game.Place(new ATracking());
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void What_is_unique_is_sent_once_for_each_first_detail()
    {
        Register("a");
        hub.LogEvent(new EventParam(true, "FirstOpen"));
        hub.LogEvent(new EventParam(true, "FirstOpen"));
        hub.LogEvent(new EventParam(true, "Clear", Param1: "1"));
        hub.LogEvent(new EventParam(true, "Clear", Param1: "2"));
        hub.LogEvent(new EventParam(false, "Login"));
        hub.LogEvent(new EventParam(false, "Login"));
        hub.LogStep("launch:table");
        hub.LogStep("launch:table");
        Assert.That(reports, Is.EqualTo(new[] { "a FirstOpen", "a Clear", "a Clear", "a Login", "a Login", "a launch:table" }));
        Assert.That(game.Runtime.Settings.GetInt("FirstOpen"), Is.EqualTo(1));
    }

    [Test]
    public void A_tracker_that_fails_does_not_keep_a_report_from_the_next()
    {
        Register("a").Fails = true;
        Register("b");
        hub.LogStep("tuto:clear");
        Assert.That(reports, Is.EqualTo(new[] { "a tuto:clear", "b tuto:clear" }));
        game.ExpectError("a has failed");
    }

    [TestCase(9900, null)]
    [TestCase(9901, "Cash")]
    [TestCase(9912, "PartsGold")]
    [TestCase(9913, null)]
    public void Only_currencies_are_reported(int itemId, string? currency)
    {
        Register("a");
        TrackingEvents.LogRewardCurrency(hub, itemId, 3, "Quest");
        Assert.That(reports, Is.EqualTo(currency == null ? [] : new[] { $"a {currency} 3 Reward Quest" }));
    }

    private Recorder Register(string name)
    {
        var tracker = new Recorder(name, reports);
        hub.Register(tracker);
        return tracker;
    }

    private sealed class Recorder(string name, List<string> reports) : Tracker
    {
        public bool Fails { get; set; }

        public override void LogEvent(EventParam param) => Record(param.Name);

        public override void LogStep(string step) => Record(step);

        public override void LogCurrencyEarned(CurrencyParam param) =>
            Record($"{param.Currency} {param.CurrencyAmount} {param.Contents} {param.ItemId}");

        private void Record(string what)
        {
            reports.Add($"{name} {what}");
            if (Fails)
                throw new InvalidOperationException($"{name} has failed");
        }
    }
}
