/*
 * Checks that an interlude takes the place of the game: while one is set, frames, real time, waits
 * and sounds of the game stand still, and they go on when it is gone. Jingle is a small interlude
 * that counts down its seconds and then clears runtime.Interlude itself. Walker counts the frames
 * the game gets.
 */
using Engine.Sound;

namespace Engine.Tests;

public sealed class InterludeTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void Behind_it_the_game_stands_still_down_to_its_last_clock_and_sound()
    {
        var walker = runtime.Scenes.Persistent.Add(new Entity("Walker")).Add(new Walker());
        var (tick, jingle) = (runtime.Sound.Play("click"), new Jingle(runtime, seconds: 20));
        var waiting = Wait.RealSeconds(1);
        runtime.Step(0.02);
        // Taken after a first short step, when the game has already run, as the values that must
        // not move during the interlude.
        var (steps, real, utc) = (walker.Steps, runtime.Clock.RealTime, runtime.Clock.UtcNow);

        runtime.Interlude = jingle;
        // Plays the same sound on the bus of the interlude, which must go on while the game's own
        // click is held.
        var own = runtime.Sound.Play("click", jingle.Sounds);
        // One second less than the jingle lasts, so it still runs. The wait for one real second
        // must remain open all the same.
        runtime.Step(19);
        Assert.That((walker.Steps, runtime.Clock.RealTime, waiting.IsCompleted), Is.EqualTo((steps, real, false)));
        Assert.That((tick.IsPlaying, own.IsPlaying), Is.EqualTo((true, false)), "the click of the game is still in the middle");
        Assert.That((runtime.Clock.UtcNow - utc).TotalSeconds, Is.EqualTo(19).Within(0.01), "the world outside goes on");

        // The jingle has about one second left, so the game gets the rest of these two: enough for
        // steps of the walker and for the end of its click.
        runtime.Step(2);
        Assert.That((runtime.Interlude, walker.Steps > steps, tick.IsPlaying), Is.EqualTo(((IInterlude?)null, true, false)));
    }

    [Test]
    public void One_that_fails_gives_the_game_back()
    {
        using var log = new ErrorLog();
        // A negative length makes Run throw at its first call. The game must then get control back
        // without the interlude clearing itself.
        runtime.Interlude = new Jingle(runtime, seconds: -1);
        runtime.Step(0.1);
        log.Expect("An interlude is broken off");
        Assert.That(runtime.Interlude, Is.Null);
    }

    private sealed class Walker : Component
    {
        public int Steps { get; private set; }

        protected internal override void OnFrame(float frameTime) => Steps++;
    }

    /// <summary>
    /// The parameter seconds serves as the countdown and is changed by Run, so a jingle can be used
    /// once.
    /// </summary>
    private sealed class Jingle(Runtime runtime, float seconds) : IInterlude
    {
        public SoundBus Sounds { get; } = runtime.Sound.Master.Add("Jingle");

        public void Run(float frame)
        {
            if (seconds < 0)
                throw new InvalidOperationException("No jingle");
            seconds -= frame;
            if (seconds <= 0)
                runtime.Interlude = null;
        }
    }
}
