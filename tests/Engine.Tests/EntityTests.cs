/*
 * Checks how entities and their components live inside a Runtime: the order of hooks, loading a
 * scene over several frames, errors in hooks, changes of parent and copies. Start makes a Runtime
 * for each test and End disposes it. Most tests put entities among the persistent ones or load a
 * scene, then call RunFrame by hand, so nothing moves on between two calls. Recorder components
 * write each hook into the shared list of calls, and the tests compare that list with the order
 * they expect.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class EntityTests
{
    /// <summary>
    /// Recorders of different entities write into this one list, so it shows the order of hooks
    /// across entities and not just within one.
    /// </summary>
    private readonly List<string> calls = [];
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    /// <summary>
    /// Follows a parent and its child from template to destruction. In each phase the parent comes
    /// before the child, except at the end, where the child is destroyed first.
    /// </summary>
    [Test]
    public void Hooks_run_once_and_in_order()
    {
        var parent = new Entity("parent");
        var child = new Entity("child", parent);
        parent.Add(new Recorder(calls, "p"));
        child.Add(new Recorder(calls, "c"));
        Assert.That(calls, Is.Empty, "a template that is only built gets no calls");

        runtime.Scenes.Persistent.Add(parent);
        runtime.RunFrame(1 / 60.0);
        // Off and on again between two frames must give one disabled and one enabled for each
        // entity, but no second start.
        parent.SetActive(false);
        parent.SetActive(true);
        runtime.RunFrame(1 / 60.0);
        parent.Destroy();
        // The second call must add nothing to the list, so destroying twice is allowed.
        parent.Destroy();

        // The first line is the first frame, the second the switch and the second frame, the third
        // the destruction. A frame of 1/60 s holds exactly one physics step here, which comes
        // before the frame hook.
        Assert.That(string.Join(' ', calls), Is.EqualTo(
            "p:created c:created p:enabled c:enabled p:start c:start p:step c:step p:frame c:frame p:after c:after " +
            "p:disabled c:disabled p:enabled c:enabled p:step c:step p:frame c:frame p:after c:after " +
            "p:disabled c:disabled c:destroyed p:destroyed"));
        Assert.That(child.Exists(), Is.False);
    }

    [Test]
    public void A_scene_builds_only_a_few_of_its_large_parts_in_each_frame()
    {
        const int Parts = 30;
        var built = new List<int>();
        runtime.Assets.AddScene("many", scene =>
        {
            for (var i = 0; i < Parts; i++)
            {
                // The builders run later, when the loop is over. Without a copy of its own each
                // would see the shared i with its last value, 30.
                var number = i;
                scene.AddLater(() =>
                {
                    built.Add(number);
                    return new Entity($"part {number}");
                });
            }
        });
        var loading = runtime.Scenes.Load("many");
        var most = 0;
        // Loading goes on only as frames are run, so the loop has to run them itself until the
        // scene is there.
        while (!loading.IsCompleted)
        {
            var before = built.Count;
            runtime.RunFrame(1 / 60.0);
            // Keeps the largest number of parts built in a single frame. If one frame built them
            // all, this would be 30 and the assertion below would fail.
            most = Math.Max(most, built.Count - before);
        }
        Assert.That(most, Is.LessThan(Parts));
        // The roots must stand in the order in which they were registered, although they were
        // built in different frames.
        Assert.That(runtime.Scenes.Loaded[^1].Roots.Select(root => root.Name), Is.EqualTo(Enumerable.Range(0, Parts).Select(i => $"part {i}")));
    }

    [Test]
    public void A_failing_hook_does_not_stop_the_others()
    {
        using var log = new ErrorLog();
        var entity = new Entity("bomb");
        // The failing component is added before the recorder, so that its exception comes while
        // the recorder still waits for its own hook.
        entity.Add(new Failing());
        entity.Add(new Recorder(calls, "r"));
        runtime.Scenes.Persistent.Add(entity);
        runtime.RunFrame(1 / 60.0);
        Assert.That(calls, Does.Contain("r:frame"));
        // The report must name both the type of the component and its entity.
        log.Expect("Failing on bomb");
    }

    [Test]
    public void What_opens_again_while_it_closes_lives_as_a_whole()
    {
        var view = runtime.Scenes.Persistent.Add(new Entity("view"));
        view.Add(new Reopening());
        view.Add(new Recorder(calls, "button"));
        // Reopening switches the view on again from inside this call, while the view is being
        // switched off. The recorder, added after it, must not stay disabled: it has to get its
        // frame below.
        view.SetActive(false);
        runtime.RunFrame(1 / 60.0);
        Assert.That(view.ActiveSelf);
        Assert.That(calls, Does.Contain("button:frame"));
    }

    [TestCase(1, 1)]
    [TestCase(-2, 2, Description = "mirrored parent")]
    public void A_change_of_parent_keeps_the_place_in_the_world(float scaleX, float scaleY)
    {
        var parent = runtime.Scenes.Persistent.Add(new Entity("parent"));
        parent.Transform.SetLocalPlace(new Vector3(3, -2, 1), 30, new Vector3(scaleX, scaleY, 1));
        var child = runtime.Scenes.Persistent.Add(new Entity("child"));
        child.Transform.SetLocalPlace(new Vector3(1, 5, 2), 45, Vector3.One);
        // A point one unit along the child's own x axis, taken before the change. Comparing it
        // afterwards catches a wrong angle or scale, which the position alone would not show.
        var corner = child.Transform.ToWorld(Vector3.UnitX);

        child.SetParent(parent);

        // The child had no parent when it was placed, so its local place (1, 5, 2) was also its
        // place in the world.
        Assert.That(Vector3.Distance(child.Transform.Position, new Vector3(1, 5, 2)), Is.LessThan(1e-4));
        Assert.That(Vector3.Distance(child.Transform.ToWorld(Vector3.UnitX), corner), Is.LessThan(1e-4));
    }

    [Test]
    public void A_copy_is_made_anew_and_keeps_place_and_switch()
    {
        runtime.Assets.AddTemplate("cell", () =>
        {
            var cell = new Entity("cell");
            cell.Add(new Recorder(calls, "cell"));
            return cell;
        });
        var list = runtime.Scenes.Persistent.Add(new Entity("list"));
        var pattern = runtime.Assets.Build("cell");
        pattern.SetParent(list);
        pattern.SetActive(false);
        // Switch and position are changed on the built entity and not in the template, so the copy
        // can have them only from the pattern itself.
        pattern.Transform.LocalPosition = new Vector3(4, 0, 0);

        var copy = pattern.Copy();

        // The copy becomes a sibling, directly after the pattern, without being given a parent.
        Assert.That(list.Children, Is.EqualTo(new[] { pattern, copy }));
        Assert.That(copy.ActiveSelf, Is.False);
        Assert.That(copy.Transform.Position.X, Is.EqualTo(4));
        // The copy needs a component of its own. A shared one would belong to two entities.
        Assert.That(copy.Get<Recorder>(), Is.Not.Null.And.Not.SameAs(pattern.Get<Recorder>()));
    }

    [Test]
    public void Nothing_of_a_scene_has_a_frame_before_all_of_it_lives()
    {
        const int Roots = 30;   // too many for a single frame
        runtime.Assets.AddScene("many", scene =>
        {
            for (var i = 0; i < Roots; i++)
                scene.Add(new Entity($"root {i}")).Add(new Recorder(calls, $"{i}"));
        });
        var loading = runtime.Scenes.Load("many");
        var frames = 0;
        for (; !loading.IsCompleted; frames++)
            runtime.RunFrame(1 / 60.0);
        // One more frame after the end of loading, so that the roots which came last have had a
        // frame too.
        runtime.RunFrame(1 / 60.0);
        Assert.That(frames, Is.GreaterThan(1));
        // The last enabled must come before the first step: no root may begin while others are
        // still to be switched on.
        Assert.That(calls.FindLastIndex(call => call.EndsWith(":enabled", StringComparison.Ordinal)), Is.LessThan(calls.FindIndex(call => call.EndsWith(":step", StringComparison.Ordinal))));
        Assert.That(calls.Count(call => call.EndsWith(":start", StringComparison.Ordinal)), Is.EqualTo(Roots));
        // Start comes once for each root, but frames may be more than one, hence at least.
        Assert.That(calls.Count(call => call.EndsWith(":frame", StringComparison.Ordinal)), Is.GreaterThanOrEqualTo(Roots));
    }

    /// <summary>
    /// Writes a line such as "p:enabled" for each hook, with the name to tell entities apart in the
    /// common list.
    /// </summary>
    private sealed class Recorder(List<string> calls, string name) : Component
    {
        protected internal override void OnCreated() => calls.Add($"{name}:created");

        protected internal override void OnEnabled() => calls.Add($"{name}:enabled");

        protected internal override void OnStart() => calls.Add($"{name}:start");

        protected internal override void OnPhysicsStep() => calls.Add($"{name}:step");

        protected internal override void OnFrame(float frameTime) => calls.Add($"{name}:frame");

        protected internal override void OnAfterFrame(float frameTime) => calls.Add($"{name}:after");

        protected internal override void OnDisabled() => calls.Add($"{name}:disabled");

        protected internal override void OnDestroyed() => calls.Add($"{name}:destroyed");
    }

    /// <summary>
    /// Calls SetActive(true) from within SetActive(false), so the entity changes its state while
    /// the earlier change is still under way.
    /// </summary>
    private sealed class Reopening : Component
    {
        protected internal override void OnDisabled() => Entity.SetActive(true);
    }

    private sealed class Failing : Component
    {
        protected internal override void OnFrame(float frameTime) => throw new InvalidOperationException("boom");
    }
}
