
namespace Engine.Tests;

public sealed class RoutineTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void Game_time_stands_still_at_time_scale_0_and_real_time_goes_on()
    {
        runtime.Clock.TimeScale = 0;
        var game = Wait.Seconds(1);
        var real = Wait.RealSeconds(1);
        runtime.Step(2);
        Assert.That((game.IsCompleted, real.IsCompleted), Is.EqualTo((false, true)));

        runtime.Clock.TimeScale = 1;
        runtime.Step(0.9);
        Assert.That(game.IsCompleted, Is.False);
        runtime.Step(0.2);
        Assert.That(game.IsCompleted, Is.True);
    }

    [TestCase(0.3f, 0.05, ExpectedResult = 0.05, Description = "slow motion")]
    [TestCase(0, 0.05, ExpectedResult = 0, Description = "a pause")]
    [TestCase(1, 8, ExpectedResult = 0.1, Description = "somebody drags the window")]
    public double Unpaused_time_only_counts_while_the_game_goes_on(float scale, double frameSeconds)
    {
        runtime.Clock.TimeScale = scale;
        runtime.RunFrame(frameSeconds);
        return runtime.Clock.UnpausedTime;
    }

    [Test]
    public void Long_work_is_shared_out_over_frames_and_all_of_it_goes_on()
    {
        const int Steps = 30;
        var done = new int[2];
        async Task Work(int worker)
        {
            for (; done[worker] < Steps; done[worker]++)
                await Wait.ForTime();
        }

        runtime.RunFrame(1 / 60.0);
        var work = Task.WhenAll(Work(0), Work(1));
        var most = 0;
        for (var before = 0; !work.IsCompleted; before = done.Sum())
        {
            runtime.RunFrame(1 / 60.0);
            Assert.That(done.Sum(), Is.GreaterThan(before), "a frame without a step");
            most = Math.Max(most, done.Sum() - before);
        }
        Assert.That(most, Is.LessThan(Steps));
        Assert.That(done, Is.All.EqualTo(Steps));
    }

    [Test]
    public void On_a_slow_machine_steps_and_what_threads_hand_over_take_turns()
    {
        var time = new SpareTime(isWatched: true) { HasPicture = true };
        var steps = new List<bool>();
        for (var frame = 0; frame < 4; frame++)
        {
            time.BeginFrame();
            SpinWait.SpinUntil(() => !time.IsLeft);
            Assert.That(time.TryUse(), Is.True);
            steps.Add(time.TryTake());
            Assert.That(time.TryTake(), Is.False, "one is enough");
        }
        Assert.That(steps, Is.EqualTo(new[] { false, true, false, true }));
    }

    [Test]
    public void A_cancelled_routine_ends_in_the_next_frame()
    {
        using var source = new CancellationTokenSource();
        var wentOn = false;
        async Task Sleep()
        {
            await Wait.Seconds(100, source.Token);
            wentOn = true;
        }

        var routine = Sleep();
        source.Cancel();
        runtime.RunFrame(1 / 60.0);
        Assert.That(routine.IsCanceled, Is.True);
        Assert.That(wentOn, Is.False);
    }

    [Test]
    public void A_condition_with_a_limit_tells_which_came_first()
    {
        var ready = false;
        var first = Wait.Until(() => ready, realSeconds: 5);
        var second = Wait.Until(() => false, realSeconds: 1);
        runtime.Step(0.5);
        ready = true;
        runtime.Step(1);
        Assert.That((runtime.Run(first), runtime.Run(second)), Is.EqualTo((true, false)));
    }
}
