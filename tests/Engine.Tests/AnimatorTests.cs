/*
 * Checks when an Animator raises the events of its clips and which state it is in afterwards.
 * Figure builds the same small character for each test, with a hand that Attack moves and Ears
 * that write down the events; a test then sets triggers, lets the runtime step and compares what
 * was heard.
 */
using Engine.Animation;

namespace Engine.Tests;

public sealed class AnimatorTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    /// <summary>
    /// At float.MaxValue the whole clip passes within one frame, and still both events must come,
    /// in order and once.
    /// </summary>
    [TestCase(1f)]
    [TestCase(3f)]
    [TestCase(float.MaxValue)]
    public void The_event_at_the_end_comes_once_at_any_speed(float attackSpeed)
    {
        var (animator, ears) = Figure();
        animator.SetFloat("AttackSpeed", attackSpeed);
        animator.SetTrigger("Attack");
        runtime.Step(3);
        Assert.That(ears.Heard, Is.EqualTo(new[] { "shot 7", "end" }));
        Assert.That(animator.State, Is.EqualTo("Idle"));

        animator.SetTrigger("Attack");
        runtime.Step(3);
        Assert.That(ears.Heard, Has.Count.EqualTo(4));
    }

    [Test]
    public void A_clip_that_is_cut_short_raises_only_what_it_had_reached()
    {
        var (animator, ears) = Figure();
        animator.SetTrigger("Attack");
        // Lies between the shot at 0.5 s and the end at 1 s.
        runtime.Step(0.6);
        animator.SetTrigger("Dead");
        runtime.Step(3);
        Assert.That(ears.Heard, Is.EqualTo(new[] { "shot 7" }));
        Assert.That(animator.State, Is.EqualTo("Dead"));
    }

    [Test]
    public void Switched_off_and_on_it_starts_again_from_its_rest()
    {
        var (animator, ears) = Figure();
        animator.SetTrigger("Attack");
        // The hand rests at 1 and Attack moves it by 1 in a second, so it is near 1.8 here.
        runtime.Step(0.8);
        var hand = animator.Entity.FindChild("hand")!;
        Assert.That(hand.Transform.LocalPosition.X, Is.GreaterThan(1.5f));

        animator.Entity.SetActive(false);
        animator.Entity.SetActive(true);
        Assert.That(animator.State, Is.EqualTo("Idle"));
        Assert.That(hand.Transform.LocalPosition.X, Is.EqualTo(1));
        // Longer than the rest of the attack, so an attack that went on would add "end".
        runtime.Step(2);
        Assert.That(ears.Heard, Is.EqualTo(new[] { "shot 7" }));
    }

    private (Animator Animator, Ears Ears) Figure()
    {
        var controller = new AnimatorController()
            .Trigger("Attack", "Dead")
            .Parameter("AttackSpeed")
            .State("Idle", new Clip(1, loops: true).Move("", Channel.ScaleY, Curves.Wave(0.02f)))
            .State("Attack", new Clip(1)
                .Move("hand", Channel.X, Curves.Line(0, 1))
                .Event("Fire", 7, atSecond: 0.5f)
                .Event("Finished"), "AttackSpeed")
            .State("Dead", new Clip(0.5f).Move("no such part", Channel.Angle, Curves.Line(0, 90)))
            .When("", "Dead", "Dead")
            .When("Idle", "Attack", "Attack")
            .Then("Attack", "Idle");
        var figure = new Entity("figure");
        var model = new Entity("model", figure);
        new Entity("hand", model).Transform.LocalPosition = System.Numerics.Vector3.UnitX;
        // Sits on the parent of the animator's entity: events must reach components above the
        // model.
        var ears = figure.Add(new Ears());
        var animator = model.Add(new Animator { Controller = controller });
        runtime.Scenes.Persistent.Add(figure);
        return (animator, ears);
    }

    /// <summary>
    /// Its methods are found by the names of the events, Fire with the number 7 and Finished
    /// without one, so renaming them breaks the tests.
    /// </summary>
    private sealed class Ears : Component
    {
        public List<string> Heard { get; } = [];

        public void Fire(int muzzle) => Heard.Add($"shot {muzzle}");

        public void Finished() => Heard.Add("end");
    }
}
