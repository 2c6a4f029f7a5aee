/*
 * Checks that an ActivityQueue runs one activity at a time and survives those that fail. Each test
 * pushes Recorders, which write their steps into the shared list calls, lets game time pass with
 * Step and compares the list with the expected order. Finish ends an activity from outside, and
 * the queue then lets it leave before the next one enters.
 */
namespace Game.Tests.Activities;

public sealed class ActivityQueueTests
{
    private readonly List<string> calls = [];
    private TestGame game = null!;
    private ActivityQueue queue = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        queue = new ActivityQueue();
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void The_next_enters_when_the_one_before_has_left()
    {
        var first = new Recorder("a", calls);
        queue.Push(first);
        Assert.That(calls, Does.Contain("a enter"), "has begun to enter inside the call");
        queue.Push(new Recorder("b", calls));
        game.Step(0.1);
        Assert.That(queue.GetCurrent(), Is.SameAs(first));

        first.Finish();
        game.Step(0.1);
        // Updates come with each frame, so repeated entries are dropped and only the order of the
        // first ones counts.
        Assert.That(calls.Distinct(), Is.EqualTo(new[] { "a enter", "a update", "a leave", "b enter", "b update" }));

        queue.Push(new Recorder("never", calls));
        // Clear makes the current activity leave and forgets the waiting one, so "b leave" remains
        // the last entry.
        queue.Clear();
        game.Step();
        Assert.That(calls[^1], Is.EqualTo("b leave"));
        Assert.That(queue.IsIdle(), Is.True);
    }

    [Test]
    public void One_that_is_finished_while_it_enters_gets_no_update()
    {
        // Entering takes half a second, so Finish arrives in the middle of it.
        var activity = new Recorder("a", calls) { EnterSeconds = 0.5 };
        queue.Push(activity);
        activity.Finish();
        game.Step(1);
        Assert.That(calls, Is.EqualTo(new[] { "a enter", "a leave" }));
    }

    /// <summary>
    /// An activity that fails while entering still gets its leave, but no update.
    /// </summary>
    [TestCase("enter", "a enter,a leave,b enter")]
    [TestCase("leave", "a enter,a update,a leave,b enter")]
    public void A_failure_is_logged_and_the_next_has_its_turn(string failsAt, string expected)
    {
        var failing = new Recorder("a", calls) { FailsAt = failsAt };
        queue.Push(failing);
        queue.Push(new Recorder("b", calls));
        failing.Finish();
        game.Step(0.1);
        Assert.That(string.Join(',', calls.Distinct()), Does.StartWith(expected));
        game.ExpectError("Recorder had to end");
    }

    [Test]
    public void A_failing_update_is_logged_once_and_the_activity_stays()
    {
        var failing = new Recorder("a", calls) { FailsAt = "update" };
        queue.Push(failing);
        game.Step(0.2);
        // The update throws in each frame of these 0.2 seconds, but only the first failure is
        // logged.
        Assert.That(game.Errors, Has.Count.EqualTo(1));
        game.ExpectError("The update of Recorder");
        Assert.That(queue.GetCurrent(), Is.SameAs(failing));

        failing.Finish();
        game.Step();
        Assert.That(calls[^1], Is.EqualTo("a leave"));
    }

    private sealed class Recorder(string name, List<string> calls) : Activity
    {
        public double EnterSeconds { get; init; }

        public string? FailsAt { get; init; }

        protected override async Task OnEnter()
        {
            Record("enter");
            if (EnterSeconds > 0)
                await Wait.Seconds(EnterSeconds, GetCancellationToken());
        }

        protected override void OnUpdate(float deltaTime) => Record("update");

        protected override Task OnLeave()
        {
            Record("leave");
            return Task.CompletedTask;
        }

        private void Record(string step)
        {
            // The step is noted before it may throw, so failing steps appear in the list too.
            calls.Add($"{name} {step}");
            if (step == FailsAt)
                throw new InvalidOperationException(step);
        }
    }
}
