/*
 * Drives tweens by hand through a Runtime and checks where they leave their target and when those
 * who wait for them go on. Each test gets a new runtime with one entity, figure, in its persistent
 * scene; Step, RunFrame and Run move the time, so nothing depends on the real clock. Done gives a
 * task that ends with the tween, also when it is killed, while OnCompleted is called only when it
 * reaches its end.
 */
using System.Numerics;
using Engine.Tweens;

namespace Engine.Tests;

public sealed class TweenTests
{
    private Runtime runtime = null!;
    private Entity figure = null!;

    [SetUp]
    public void Start()
    {
        runtime = new Runtime();
        figure = runtime.Scenes.Persistent.Add(new Entity("figure"));
    }

    [TearDown]
    public void End() => runtime.Dispose();

    [Test]
    public void A_sequence_plays_its_parts_in_turn_and_ends_on_their_targets()
    {
        var calls = new List<string>();
        // Move and scale start together and end at 0.5 and 0.25 seconds, the pause lasts until
        // 1.0, then comes the call, and the second move ends at 1.3.
        var sequence = Tween.Sequence()
            .Append(Tween.Move(figure.Transform, new Vector3(2, 0, 0), 0.5f).OnCompleted(() => calls.Add("moved")))
            .Join(Tween.Scale(figure.Transform, 3, 0.25f))
            .Interval(0.5f)
            .Call(() => calls.Add("waited"))
            .Append(Tween.Move(figure.Transform, new Vector3(2, 5, 0), 0.3f))
            .OnCompleted(() => calls.Add("done"));

        runtime.Step(0.4);
        Assert.That(figure.Transform.LocalScale.X, Is.EqualTo(3));
        // At 0.8 seconds the first move is over and the pause still runs, so only "moved" has been
        // called.
        runtime.Step(0.4);
        Assert.That(figure.Transform.Position, Is.EqualTo(new Vector3(2, 0, 0)));
        Assert.That(calls, Is.EqualTo(new[] { "moved" }));
        runtime.Run(sequence.Done());
        Assert.That(figure.Transform.Position, Is.EqualTo(new Vector3(2, 5, 0)));
        Assert.That(calls, Is.EqualTo(new[] { "moved", "waited", "done" }));
        Assert.That(runtime.Tweens.RunningCount, Is.Zero);
    }

    [Test]
    public void Whoever_waits_for_a_tween_goes_on_when_another_fails_at_its_end()
    {
        // The callback throws as the tween ends, yet the task must complete, and without an error.
        var done = Tween.Move(figure.Transform, Vector3.One, 0.2f).OnCompleted(() => throw new InvalidOperationException("Broken")).Done();
        runtime.Step(0.3);
        Assert.That(done.IsCompletedSuccessfully);
    }

    [Test]
    public void Whoever_waits_for_a_tween_goes_on_when_it_is_killed_or_its_target_is_gone()
    {
        var completed = false;
        var killed = Tween.Move(figure.Transform, Vector3.One, 1).OnCompleted(() => completed = true).Done();
        var orphan = Tween.Value(() => 0, _ => { }, 1, 10).Append(Tween.Scale(figure.Transform, 2, 1)).Done();
        runtime.Step(0.1);
        // Killing ends both waits but skips OnCompleted, so completed stays false.
        runtime.Tweens.KillAll();
        Assert.That((killed.IsCompletedSuccessfully, orphan.IsCompletedSuccessfully, completed), Is.EqualTo((true, true, false)));

        var next = Tween.Move(figure.Transform, new Vector3(9, 0, 0), 1).Done();
        runtime.Step(0.1);
        // Nobody kills this tween: the step after the loss of its target has to end the wait.
        figure.Destroy();
        runtime.Step(0.1);
        Assert.That(next.IsCompletedSuccessfully, Is.True);
    }

    [Test]
    public void Shakes_and_punches_end_where_they_began()
    {
        figure.Transform.LocalPosition = new Vector3(3, 4, 0);
        var farthest = 0f;
        Tween.Shake(figure.Transform, new Vector3(0.5f, 0.5f, 0), 0.2f, 16, fades: false).Unscaled();
        Tween.PunchScale(figure.Transform, new Vector3(0.3f, 0.3f, 0), 0.25f);
        // Stops scaled time: the unscaled shake runs on, while the punch waits until the scale is
        // 1 again. The 30 frames last half a second, longer than the shake's 0.2.
        runtime.Clock.TimeScale = 0;
        for (var i = 0; i < 30; i++)
        {
            runtime.RunFrame(1 / 60.0);
            farthest = Math.Max(farthest, Vector3.Distance(figure.Transform.LocalPosition, new Vector3(3, 4, 0)));
        }
        // The lower bound proves that the figure moved at all. The upper one is below 0.71, the
        // distance with both axes at their full 0.5.
        Assert.That(farthest, Is.InRange(0.2f, 0.5f));
        Assert.That(figure.Transform.LocalPosition, Is.EqualTo(new Vector3(3, 4, 0)));
        runtime.Clock.TimeScale = 1;
        for (var knocks = 0; knocks < 5; knocks++)
        {
            runtime.Step(0.02);
            // Each punch lasts 0.25 seconds but the next follows after 0.02, so it starts while
            // the scale is still displaced. Taking that scale as the one to return to would leave
            // the figure deformed.
            Tween.PunchScale(figure.Transform, new Vector3(0.3f, 0.3f, 0), 0.25f);
        }
        runtime.Step(0.5);
        Assert.That(figure.Transform.LocalScale, Is.EqualTo(Vector3.One), "however many come at once");
        Tween.PunchScale(figure.Transform, new Vector3(0.3f, 0.3f, 0), 0.25f);
        runtime.Step(0.02);
        // Broken off after 0.02 of 0.25 seconds, in the middle of the punch, so the scale has to
        // be put back by the kill.
        runtime.Tweens.KillAll();
        Assert.That(figure.Transform.LocalScale, Is.EqualTo(Vector3.One), "also when they are broken off");
    }
}
