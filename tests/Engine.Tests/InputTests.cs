/*
 * Checks three rules of input: when the game counts as abandoned, how often a held key repeats,
 * and which of two opposite keys steers. The tests set the input devices directly and let time
 * pass with Step, so a minute takes no real minute. The repeat test needs no Runtime and feeds
 * frame times straight into a Repeater.
 */
using System.Numerics;
using Engine.Input;

namespace Engine.Tests;

public sealed class InputTests
{
    /// <summary>
    /// The order matters: the expected results below stand in the same order. The first and the
    /// last are over at once, while the finger, the key and the stick stay as they are set and
    /// count as held.
    /// </summary>
    private static readonly Action<InputDevices>[] touches =
    [
        input => input.MoveTo(new Vector2(500, 500)),
        input => input.Press(new Vector2(500, 500), pointer: 1),   // the finger stays down
        input => input.Keys.Set(Key.W, true),
        input => input.LeftStick = new Vector2(0.3f, 0),
        input => input.TurnWheel(Vector2.UnitY),
    ];

    [Test]
    public void The_game_is_abandoned_a_minute_after_the_last_touch_and_never_while_something_is_held()
    {
        // Each touch gets a Runtime of its own, so that a key held in one case cannot keep the
        // next one from being abandoned.
        var after = touches.Select(touch =>
        {
            using var runtime = new Runtime();
            // Just over a minute without any touch, so the game is abandoned before the touch
            // comes.
            runtime.Step(61);
            var before = runtime.Input.IsAbandoned;
            touch(runtime.Input);
            runtime.Step(1);
            var now = runtime.Input.IsAbandoned;
            runtime.Step(61);
            return (before, now, runtime.Input.IsAbandoned);
        });
        Assert.That(after, Is.EqualTo(new[] { (true, false, true), (true, false, false), (true, false, false), (true, false, false), (true, false, true) }));
    }

    [TestCase(30)]
    [TestCase(60)]
    [TestCase(144)]
    public void A_held_key_counts_ten_times_a_second_on_every_display(int framesPerSec)
    {
        // The repeater keeps its state between calls, so one variable has to serve the whole loop.
        var (key, counts) = (default(Repeater<bool>), 0);
        // 10.4 s give one count at 0 s and then one each tenth from 0.4 s to 10.4 s: 1 + 101 =
        // 102. The frame times waver by 0.1 ms, and the last count may fall just outside, hence
        // within 1.
        for (var frame = 0; frame < 10.4 * framesPerSec; frame++)
            counts += key.Counts(true, (1f / framesPerSec) + (frame % 2 == 0 ? 1e-4f : -1e-4f)) ? 1 : 0;
        Assert.That(counts, Is.EqualTo(102).Within(1), "once at first, and then from 0.4 s on");
    }

    [Test]
    public void Of_two_opposite_keys_the_newer_one_steers()
    {
        using var runtime = new Runtime();
        // The changes build on each other. A alone gives -1, Right is newer and gives 1, its
        // release leaves A with -1, D is newer and gives 1, and when A goes D still holds 1.
        var ways = new[] { (Key.A, true), (Key.Right, true), (Key.Right, false), (Key.D, true), (Key.A, false) }.Select(change =>
        {
            runtime.Input.Keys.Set(change.Item1, change.Item2);
            runtime.Step(0.1);
            return runtime.Input.Steering.X;
        });
        Assert.That(ways, Is.EqualTo(new[] { -1, 1, -1, 1, 1 }));
    }
}
