namespace Game.Tests.Timers;

public sealed class TimerTests
{
    private readonly List<string> calls = [];
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void A_timer_runs_in_real_time_and_ends_once_with_its_full_length()
    {
        game.Runtime.Clock.TimeScale = 0;
        var progress = new List<(float, float)>();
        Timer.Start((elapsed, length) => progress.Add((elapsed, length)), () => calls.Add("done"), 1);
        game.Step(0.9);
        Assert.That(calls, Is.Empty);
        game.Step(0.2);
        Assert.That(progress[0].Item1, Is.EqualTo(1 / 60f).Within(1e-4));
        Assert.That(progress[^1], Is.EqualTo((1f, 1f)));
        game.Step(1);
        Assert.That(calls, Is.EqualTo(new[] { "done" }));
    }

    [Test]
    public void A_timer_of_no_length_completes_on_its_first_tick()
    {
        Timer.Start(() => calls.Add("done"), 0);
        game.Step();
        Assert.That(calls, Is.EqualTo(new[] { "done" }));
    }

    [Test]
    public void A_timer_can_be_given_back_and_started_anew_in_its_own_callback()
    {
        Timer? timer = null;
        timer = Timer.Start(() =>
        {
            game.Framework.ClassObjectFactory.Restore(timer);
            Assert.That(Timer.Start(() => calls.Add("second"), 0.5f), Is.SameAs(timer));
        }, 0.5f);
        game.Step(2);
        Assert.That(calls, Is.EqualTo(new[] { "second" }));
    }

    [Test]
    public void A_stopped_timer_says_nothing_more_even_in_the_same_frame()
    {
        Timer? second = null;
        Timer.Start(() => second!.Stop(), 0);
        second = Timer.Start((_, _) => calls.Add("tick"), () => calls.Add("done"), 0);
        game.Step(1);
        Assert.That(calls, Is.Empty);
    }

    [Test]
    public void A_failing_tickable_does_not_stop_the_others_and_a_new_one_waits_a_frame()
    {
        var manager = game.Framework.GetTimerManager();
        var late = new Tickable(() => calls.Add("late"));
        manager.Add(new Tickable(() => throw new InvalidOperationException("boom")));
        var adding = new Tickable(() => manager.Add(late));
        manager.Add(adding);
        manager.Add(adding);
        game.Step();
        Assert.That(calls, Is.Empty);
        game.Step();
        Assert.That(calls, Is.EqualTo(new[] { "late" }));
        Assert.That(game.Errors, Has.Count.EqualTo(1), "one line, not one a frame");
        game.ExpectError("boom");

        manager.Clear();
        game.Step();
        Assert.That(calls, Has.Count.EqualTo(1));
    }

    private sealed class Tickable(Action tick) : ITickable
    {
        public void Tick(float deltaTime) => tick();
    }
}
