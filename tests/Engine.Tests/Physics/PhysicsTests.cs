/*
 * Checks the physics of the engine through its public side: bodies and their contacts, triggers,
 * queries such as rays and overlaps, the smooth display between steps, and memory use. SetUp makes
 * a Runtime with a small table of which layers meet, and Place, PlaceWall and PlaceFigure put
 * objects on these layers. The tests then run frames and look at positions or at a ContactLog,
 * which writes down the hooks its entity receives. Most expected numbers follow from a few sizes:
 * a wall is a box one unit wide, a figure a circle of radius 0.4, and a step takes 1/60 s.
 */
using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Physics;

public sealed class PhysicsTests
{
    /// <summary>
    /// Covers the layers the queries look at. Ghost is not among them.
    /// </summary>
    private static readonly int everything = PhysicsLayers.Mask("Default", "Wall", "Figure", "Shot");
    private Runtime runtime = null!;

    [SetUp]
    public void SetUp()
    {
        runtime = new Runtime();
        // Figures do not meet each other here. A test that needs this calls SetMeetings again,
        // which replaces the whole table.
        runtime.Physics.SetMeetings(("Figure", "Wall"), ("Shot", "Wall"), ("Shot", "Figure"));
    }

    [TearDown]
    public void TearDown() => runtime.Dispose();

    [Test]
    public void A_body_is_stopped_by_what_its_layer_meets_and_comes_to_rest()
    {
        PlaceWall(3, 0);
        var figure = PlaceFigure(0, 0);
        var passing = PlaceFigure(0, 0);
        figure.LinearDamping = 5;
        figure.Velocity = new Vector2(30, 0);
        passing.Velocity = new Vector2(1, 0);
        runtime.Step(0.5);
        // The wall at 3 has its face at 2.5, and the figure's radius of 0.4 leaves its centre at
        // 2.1.
        Assert.That(figure.Transform.Position.X, Is.EqualTo(2.1f).Within(0.02f), "0.4 before the wall's face");
        Assert.That(passing.Transform.Position.X, Is.EqualTo(0.5f).Within(0.001f), "figures pass through each other");
        runtime.Step(3);
        // Compared without tolerance: a damped body has to come to a full stop and not creep on
        // for ever.
        Assert.That(figure.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void Forces_follow_mass_and_a_position_move_keeps_the_velocity()
    {
        var figure = PlaceFigure(0, 0);
        figure.Mass = 2;
        figure.AddForce(new Vector2(6, 0), ForceMode.Impulse);
        // An impulse of 6 on a mass of 2 gives 3, and it shows at once, before any step.
        Assert.That(figure.Velocity.X, Is.EqualTo(3));
        // Takes effect in the next step and replaces the way the velocity would have led: the
        // figure ends exactly at 0.1, not 3/60 = 0.05 further. The velocity itself stays.
        figure.MovePosition(new Vector2(0.1f, 0.1f));
        runtime.RunFrame(1 / 60.0);
        Assert.That(figure.Position, Is.EqualTo(new Vector2(0.1f, 0.1f)).Using<Vector2>(Near));
        Assert.That(figure.Velocity.X, Is.EqualTo(3).Within(0.001f));
        figure.AddTorque(0.2f, ForceMode.Impulse);
        runtime.RunFrame(1 / 60.0);
        Assert.That(figure.Transform.Angle, Is.Zero, "rotation is frozen");
        figure.FreezeRotation = false;
        // The same impulse that had no effect on the frozen body now has to turn it.
        figure.AddTorque(0.2f, ForceMode.Impulse);
        runtime.RunFrame(1 / 60.0);
        Assert.That(figure.Transform.Angle, Is.GreaterThan(0.5f));
    }

    [Test]
    public void Solid_contacts_are_reported_with_point_and_normal()
    {
        var wall = PlaceWall(1, 0);
        var figure = PlaceFigure(0, 0);
        var log = figure.Entity.Add(new ContactLog());
        // The gap to the wall is 0.5 - 0.4 = 0.1, so the figure arrives after 0.05 s and has time
        // left for stays.
        figure.Velocity = new Vector2(2, 0);
        runtime.Step(0.2);
        Assert.That(log.Entered, Has.Count.EqualTo(1));
        Assert.That(log.Entered[0].Other, Is.SameAs(wall));
        // The normal points from the other collider towards the one that gets the call, here to
        // the left.
        Assert.That(log.Entered[0].Normal, Is.EqualTo(-Vector2.UnitX).Using<Vector2>(Near));
        Assert.That(log.Entered[0].Point, Is.EqualTo(new Vector2(0.5f, 0)).Using<Vector2>((a, b) => Vector2.Distance(a, b) < 0.03f));
        Assert.That(log.Stays, Is.GreaterThan(0));
        // No step runs between off and on, yet the contact must count as a new one.
        wall.Enabled = false;
        wall.Enabled = true;
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Entered, Has.Count.EqualTo(2), "switched off and on, it is met again");
    }

    [Test]
    public void Who_grows_is_found_also_when_his_neighbour_leaves_in_the_same_moment()
    {
        var (leaving, growing) = (PlaceWall(1, 0), PlaceWall(1, 1));
        runtime.RunFrame(1 / 60.0);
        ((BoxCollider)growing).Size = new Vector2(1, 3);
        leaving.Enabled = false;
        // Both changes come without a step in between, so the query itself has to take them into
        // account.
        Assert.That(runtime.Physics.OverlapPoint(new Vector2(1, 0), everything), Is.SameAs(growing));
    }

    /// <summary>
    /// Momentum is shared: a runner of mass 1 at speed 6 gives 6 / 2 = 3 with an equal partner and
    /// 6 / 6 = 1 with one of mass 5. A kinematic partner does not give way, which leaves 0.
    /// </summary>
    [TestCase(BodyKind.Dynamic, 1, 3)]
    [TestCase(BodyKind.Dynamic, 5, 1)]
    [TestCase(BodyKind.Kinematic, 1, 0)]
    [TestCase(BodyKind.Kinematic, 1, 0, true)]
    public void Two_who_bump_into_each_other_go_on_as_one(BodyKind kind, float mass, float speed, bool isOlderMet = false)
    {
        runtime.Physics.SetMeetings(("Figure", "Figure"));
        // The runner stands at 0 and the other at 1 in every case. The flag only swaps which of
        // them is created first, as the result may not depend on that.
        var (older, younger) = (PlaceFigure(isOlderMet ? 1 : 0, 0), PlaceFigure(isOlderMet ? 0 : 1, 0));
        var (runner, other) = isOlderMet ? (younger, older) : (older, younger);
        runtime.RunFrame(1 / 60.0);
        (other.Kind, other.Mass) = (kind, mass);
        runner.Velocity = new Vector2(6, 0);
        runtime.Step(0.2);
        Assert.That(new[] { runner.Velocity.X, other.Velocity.X }, Is.EqualTo(new[] { speed, speed }).Within(0.001f));
        // Two radii of 0.4: after the bump they touch and neither overlap nor part.
        Assert.That(Vector2.Distance(runner.Position, other.Position), Is.EqualTo(0.8f).Within(0.02f));
    }

    [Test]
    public void A_crowd_pressed_against_a_wall_stays_apart_and_does_the_same_each_time()
    {
        var first = Press();
        // Disposes the world and builds a new one, so the second run starts from the same state.
        // The runner's own TearDown then disposes the second world.
        TearDown();
        SetUp();
        // Compares floats without tolerance, because the same start must give the very same
        // result.
        Assert.That(Press(), Is.EqualTo(first));
        // Looks at each pair once, as each figure is compared with those after it. An overlap of
        // up to 0.05 is let pass.
        Assert.That(first.SelectMany((place, i) => first.Skip(i + 1).Select(other => Vector2.Distance(place, other))).Min(), Is.GreaterThan(0.75f), "they are 0.8 wide");
        Assert.That(first.Max(place => place.X), Is.LessThan(2.15f), "0.4 before the wall's face");

        Vector2[] Press()
        {
            runtime.Physics.SetMeetings(("Figure", "Figure"), ("Figure", "Wall"));
            PlaceWall(3, 0).Transform.LocalScale = new Vector3(1, 20, 1);
            // Five columns of six figures, one unit apart, so they do not overlap at the start.
            var crowd = Enumerable.Range(0, 30).Select(i => PlaceFigure(-(i / 6), i % 6 - 2.5f)).ToArray();
            for (var step = 0; step < 300; step++)
            {
                // The velocity is set anew before each frame, towards one point on the face of the
                // wall, so the crowd keeps pressing for all 300 frames.
                foreach (var figure in crowd)
                    figure.Velocity = Vector2.Normalize(new Vector2(2.5f, 0) - figure.Position) * 3;
                runtime.RunFrame(1 / 60.0);
            }
            return [.. crowd.Select(figure => figure.Position)];
        }
    }

    [Test]
    public void A_body_turns_round_the_middle_of_what_is_solid()
    {
        var figure = PlaceFigure(0, 0);
        var collider = figure.Entity.Get<Collider>()!;
        // The collider sits one unit above the entity, so the body's centre of mass is there and
        // not at the entity's own position.
        collider.Offset = new Vector2(0, 1);
        (figure.FreezeRotation, figure.AngularVelocity) = (false, 180);
        runtime.Step(1);
        Assert.That(figure.Transform.Angle, Is.GreaterThan(150));
        // Half a turn later the solid part is still in its place, and it is the entity that has
        // gone round it.
        Assert.That(collider.Center, Is.EqualTo(new Vector2(0, 1)).Using<Vector2>(Near));
    }

    [Test]
    public void Triggers_report_enter_stay_and_exit_and_again_when_switched_on_again()
    {
        var shot = Place("Shot", 0, 0);
        shot.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
        var body = shot.Add(new Rigidbody());
        var log = shot.Add(new ContactLog());
        // The radii 0.1 and 0.4 touch when the shot is at 0.6. At speed 10 it is at 0.5 after the
        // first 0.05 s and at 1 after the second.
        var figure = PlaceFigure(1.1f, 0);

        body.Velocity = new Vector2(10, 0);
        runtime.Step(0.05);
        Assert.That(log.Calls, Is.Empty);
        runtime.Step(0.05);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in" }));
        body.Velocity = Vector2.Zero;
        // Off and on without a step in between must still be told as an exit and a new entry, both
        // in the next frame.
        shot.Get<Collider>()!.Enabled = false;
        shot.Get<Collider>()!.Enabled = true;
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in", "out", "in" }), "the trigger was switched off and on");
        // Here the other side goes away and comes back, which the trigger must hear of as well.
        figure.Simulated = false;
        runtime.RunFrame(1 / 60.0);
        figure.Simulated = true;
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in", "out", "in", "out", "in" }));
        // No pair of the table names this layer, so the change alone ends the contact and gives
        // the sixth call.
        figure.Entity.Layer = PhysicsLayers.Index("Ghost");
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Calls, Has.Count.EqualTo(6));
        Assert.That(log.Stays, Is.GreaterThan(0));
    }

    /// <summary>
    /// The trigger has entered a figure when the change comes. As long as it is still a trigger and
    /// switched on, it must get one stay in each step and no new entry. Otherwise it gets a single
    /// exit.
    /// </summary>
    [TestCase("none", true)]
    [TestCase("no body", true)]
    [TestCase("a solid body", true)]
    [TestCase("switched off", false)]
    [TestCase("no trigger", false)]
    public void A_trigger_is_told_once_a_step_whatever_becomes_of_its_body(string change, bool isInside)
    {
        // Kinematic, as the shot is too, so that nothing moves and the contact ends only through
        // the change.
        PlaceFigure(0, 0).Kind = BodyKind.Kinematic;
        var shot = Place("Shot", 0, 0);
        var trigger = shot.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
        var body = shot.Add(new Rigidbody { Kind = BodyKind.Kinematic });
        var log = shot.Add(new ContactLog());
        runtime.RunFrame(1 / 60.0);
        // The step that reports the entry does not report a stay as well.
        Assert.That((log.Calls.Count, log.Stays), Is.EqualTo((1, 0)));

        switch (change)
        {
            case "no body":
                body.Enabled = false;
                break;
            case "a solid body":
                // A second, solid collider on the same body, which must not lead to a second call
                // for the same step.
                shot.Add(new CircleCollider { Radius = 0.05f });
                break;
            case "switched off":
                trigger.Enabled = false;
                break;
            case "no trigger":
                trigger.IsTrigger = false;
                break;
        }
        for (var i = 0; i < 3; i++)
            runtime.RunFrame(1 / 60.0);
        Assert.That(log.Calls, Is.EqualTo(isInside ? new[] { "in" } : ["in", "out"]));
        Assert.That(log.Stays, Is.EqualTo(isInside ? 3 : 0));
    }

    [Test]
    public void A_fast_trigger_meets_all_on_its_way_in_order_and_stands_where_it_did()
    {
        // The wall is created before the figure but lies behind it, so the order of the calls must
        // come from the way and not from creation.
        var thin = Place("Wall", 3, 0);
        thin.Add(new BoxCollider { Size = new Vector2(0.02f, 1) });
        PlaceFigure(2, 0.3f);
        var shot = Place("Shot", 0, 0);
        shot.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
        // At 300 the shot covers 5 units in a single step and passes both without ever standing in
        // them at the end of one.
        var body = shot.Add(new Rigidbody { Velocity = new Vector2(300, 0) });
        var log = shot.Add(new ContactLog());
        runtime.RunFrame(1 / 60.0);
        // The hook sees the shot at the place of contact. The figure is 0.3 aside and the radii
        // add up to 0.5, so the distance along x is 0.4: 2 - 0.4 = 1.6. The wall gives 3 - 0.01 -
        // 0.1 = 2.89.
        Assert.That(log.Places.Select(place => place.X), Is.EqualTo(new[] { 1.6f, 2.89f }).Within(0.01f));
        Assert.That(shot.Transform.Position.X, Is.EqualTo(5).Within(0.01f), "it flew on");

        shot.Transform.Position = Vector3.Zero;
        // Switched off from within the hook, the body has to stay where it met the figure, and the
        // rest of its way is dropped.
        log.Entering = () => body.Simulated = false;
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Places, Has.Count.EqualTo(3), "stopped by the first, it does not meet the second");
        Assert.That(shot.Transform.Position.X, Is.EqualTo(1.6f).Within(0.01f));

        shot.Transform.Position = Vector3.Zero;
        body.Simulated = true;
        log.Entering = () =>
        {
            shot.Transform.Position = new Vector3(0, 9, 0);
            // A query in the middle of the flight makes physics look at the new position early.
            // The place set in the hook has to survive that.
            runtime.Physics.OverlapPoint(Vector2.Zero, everything);
        };
        runtime.RunFrame(1 / 60.0);
        Assert.That(log.Places, Has.Count.EqualTo(4), "sent elsewhere by the first, it does not meet the second");
        Assert.That(shot.Transform.Position.Y, Is.EqualTo(9), "also when somebody looks round there");
    }

    [Test]
    public void What_a_trigger_meets_can_change_while_it_flies()
    {
        for (var i = 1; i <= 4; i++)
            PlaceFigure(i * 2, 0);
        var shot = Place("Ghost", 0, 0);
        shot.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
        shot.Add(new Rigidbody { Velocity = new Vector2(10, 0) });
        var log = shot.Add(new ContactLog());
        // The shot passes the figure at 2 as a ghost and stands at 3. As a shot it then meets the
        // one at 4, flies past the one at 6 while only walls count, and meets the one at 8. It
        // touches at half a unit before each: 3.5 and 7.5.
        runtime.Step(0.3);
        shot.Layer = PhysicsLayers.Index("Shot");
        runtime.Step(0.2);
        runtime.Physics.SetMeetings(("Shot", "Wall"));
        runtime.Step(0.2);
        runtime.Physics.SetMeetings(("Shot", "Figure"));
        runtime.Step(0.3);
        // A step covers 10 / 60 = 0.17 units, which the tolerance has to allow for.
        Assert.That(log.Places.Select(place => place.X), Is.EqualTo(new[] { 3.5f, 7.5f }).Within(0.2f));
    }

    [Test]
    public void A_trigger_meets_what_it_reaches_however_far_from_its_body_it_is_put()
    {
        PlaceFigure(3, 1);
        PlaceFigure(-5, 3);
        var shot = Place("Shot", 0, 0);
        shot.Add(new Rigidbody { Velocity = new Vector2(0, 2) });
        // The arm has a collider but no body of its own, so it belongs to the body of its parent
        // and moves with it.
        var arm = new Entity("Arm", shot) { Layer = shot.Layer };
        arm.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
        var log = arm.Add(new ContactLog());
        arm.Transform.LocalPosition = new Vector3(3, 0, 0);
        // The body rises at 2 a second, so the arm reaches the figure at (3, 1) after 0.5 s. After
        // 0.9 s it is at 1.8 and has left it.
        runtime.Step(0.5);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in" }));
        runtime.Step(0.4);
        // Moves the collider to the other side of its body while that flies. It then rises from
        // 1.8 to 4 and goes through the figure at (-5, 3).
        arm.Transform.LocalPosition = new Vector3(-5, 0, 0);
        runtime.Step(1.1);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in", "out", "in", "out" }));
    }

    [Test]
    public void A_trigger_is_told_what_it_meets_while_another_body_carries_it()
    {
        PlaceFigure(2, 0).Kind = BodyKind.Kinematic;
        var carrier = Place("Shot", 0, 0);
        carrier.Add(new Rigidbody { Kind = BodyKind.Kinematic, Velocity = new Vector2(2, 0) });
        var blade = new Entity("Blade", carrier) { Layer = carrier.Layer };
        blade.Add(new CircleCollider { IsTrigger = true });
        // The blade has its own body without a velocity. It moves only because its parent does,
        // and must be told of the figure all the same.
        blade.Add(new Rigidbody { Kind = BodyKind.Kinematic });
        var log = blade.Add(new ContactLog());
        runtime.Step(3);
        Assert.That(log.Calls, Is.EqualTo(new[] { "in", "out" }));
    }

    [Test]
    public void A_ray_reports_what_it_begins_in_and_can_report_all_in_order()
    {
        PlaceFigure(3, 0);
        PlaceWall(5, 0);
        var around = PlaceFigure(0, 0);
        var area = Place("Wall", 1, 0);
        area.Add(new CircleCollider { IsTrigger = true });
        var hits = new List<RayHit>();

        // The trigger at 1 lies on the ray and on a layer asked for, but is not reported: rays
        // find solid colliders only.
        Assert.That(runtime.Physics.RaycastAll(Vector2.Zero, Vector2.UnitX, 10, everything, hits), Is.EqualTo(3));
        // The ray begins inside the first figure, which counts as a hit at distance 0. The others
        // are met at 3 - 0.4 and 5 - 0.5.
        Assert.That(hits.Select(hit => hit.Distance), Is.EqualTo(new[] { 0, 2.6f, 4.5f }).Within(0.001f));
        Assert.That(hits[0].Collider.Body, Is.SameAs(around));
        Assert.That(hits[2].Normal, Is.EqualTo(-Vector2.UnitX).Using<Vector2>(Near));
        // The length of the direction does not matter, only the distance given: 4 falls short of
        // the face at 4.5, and 5 reaches it.
        Assert.That(runtime.Physics.Raycast(Vector2.Zero, new Vector2(9, 0), 4, PhysicsLayers.Mask("Wall"), out _), Is.False);
        Assert.That(runtime.Physics.Raycast(Vector2.Zero, new Vector2(9, 0), 5, PhysicsLayers.Mask("Wall"), out var wall), Is.True);
        Assert.That(wall.Point.X, Is.EqualTo(4.5f).Within(0.001f));
    }

    [Test]
    public void Overlaps_follow_moves_at_once_and_keep_one_order()
    {
        var first = PlaceFigure(5, 0);
        var second = PlaceFigure(4, 0);
        var found = new List<Collider>();
        // The figure at 5 begins at 4.6, so the radius of 4.7 just touches it.
        Assert.That(runtime.Physics.OverlapCircle(Vector2.Zero, 4.7f, everything, found), Is.EqualTo(2));
        // The figure created first comes first, although the other one is nearer to the centre.
        Assert.That(found.Select(collider => collider.Body), Is.EqualTo(new[] { first, second }));
        first.Transform.Position = new Vector3(-7, 0, 0);
        // No frame is run after the move, so the query must see the new place by itself and no
        // longer find the figure at the old one.
        Assert.That(runtime.Physics.OverlapPoint(new Vector2(-7.3f, 0), everything)?.Body, Is.SameAs(first));
        Assert.That(runtime.Physics.OverlapPoint(new Vector2(5, 0), everything), Is.Null);
    }

    /// <summary>
    /// Compares the queries with a plain search through all colliders, for many random cases. It
    /// guards whatever the queries do to leave colliders out.
    /// </summary>
    [Test]
    public void Queries_find_exactly_what_looking_at_everything_finds()
    {
        // A fixed seed, so that a failure can be repeated.
        var random = new Random(1);
        float[] sizes = [0.2f, 1, 7, 300];   // the largest body covers the whole world
        var colliders = Enumerable.Range(0, 150).Select(i =>
        {
            // Layers 0 to 2 are in use, which fits the masks from 1 to 7 further down.
            var entity = runtime.Scenes.Persistent.Add(new Entity("Thing") { Layer = i % 3 });
            entity.Transform.Position = new Vector3(Somewhere(i % 50 == 0 ? 5000 : 30), 0);
            var size = sizes[i % 40 == 0 ? 3 : i % 3];
            return i % 2 == 0 ? entity.Add(new CircleCollider { Radius = size / 2 }) : (Collider)entity.Add(new BoxCollider { Size = new Vector2(size, 0.3f) });
        }).ToList();
        var (found, hits) = (new List<Collider>(), new List<RayHit>());
        for (var i = 0; i < 400; i++)
        {
            // One collider moves in each round, so the queries must keep up with changes and not
            // only with the first state.
            colliders[random.Next(colliders.Count)].Transform.Position = new Vector3(Somewhere(30), 0);
            var mask = random.Next(1, 8);
            var (start, end, radius) = (Somewhere(40), Somewhere(i % 10 == 0 ? 1e6f : 40), i % 20 == 0 ? 1e6f : random.NextSingle() * 3);
            // Every seventh ray runs exactly along x, a case that random ends would hardly ever
            // give.
            end = i % 7 == 0 ? start with { X = end.X } : end;
            var asked = colliders.Where(collider => (mask & (1 << collider.Entity.Layer)) != 0).ToList();

            runtime.Physics.OverlapCircle(start, radius, mask, found);
            // Compares the order too: the overlaps come in the order in which the colliders were
            // made.
            Assert.That(found, Is.EqualTo(asked.Where(collider => collider.WorldShape.GapTo(start, out _) <= radius)), $"around {start}, {radius}");
            runtime.Physics.RaycastAll(start, end - start, Vector2.Distance(start, end), mask, hits);
            // A circle of radius 0 is a point, and casting it along the way is the plain form of a
            // ray.
            var ray = new Shape(0);
            ray.SetCircle(start, 0);
            // Only the set is compared, as a ray orders its hits by distance and the list does
            // not.
            Assert.That(hits.Select(hit => hit.Collider), Is.EquivalentTo(asked.Where(collider =>
                collider.WorldShape.GapTo(start, out _) <= 0 || ray.Cast(end - start, collider.WorldShape, out _, out _))), $"{start} to {end}");
        }

        // The reach is the full width: 30 gives values from -15 to 15.
        Vector2 Somewhere(float reach) => (new Vector2(random.NextSingle(), random.NextSingle()) - new Vector2(0.5f)) * reach;
    }

    [Test]
    public void A_wall_is_found_wherever_it_goes_and_whoever_moves_it()
    {
        // The wall changes hands in this test: it stands alone, gets a body, loses it again and is
        // put under a cart. After each change the ray must find it at its present place.
        var wall = PlaceWall(3, 0);
        PlaceFigure(1, 0);
        Assert.That(DistanceToWall(), Is.EqualTo(2.5f).Within(0.001f));
        wall.Transform.Position = new Vector3(7, 0, 0);
        wall.Transform.LocalScale = new Vector3(2, 2, 1);
        // At 7 and twice as wide, its face is at 7 - 1 = 6.
        Assert.That(DistanceToWall(), Is.EqualTo(6).Within(0.001f));
        wall.Enabled = false;
        Assert.That(DistanceToWall(), Is.Null);
        wall.Enabled = true;
        var body = wall.Entity.Add(new Rigidbody { Kind = BodyKind.Kinematic, Velocity = new Vector2(-2, 0) });
        runtime.Step(1);
        // The body has carried it from 7 to 5, and 5 - 1 = 4.
        Assert.That(DistanceToWall(), Is.EqualTo(4).Within(0.001f));
        body.Enabled = false;
        wall.Transform.Position = new Vector3(4, 0, 0);
        // With its own body switched off the wall still counts, and follows its Transform again.
        Assert.That(DistanceToWall(), Is.EqualTo(3).Within(0.001f));
        var cart = runtime.Scenes.Persistent.Add(new Entity("Cart")).Add(new Rigidbody { Kind = BodyKind.Kinematic });
        wall.Entity.SetParent(cart.Entity);
        cart.Enabled = false;
        Assert.That(DistanceToWall(), Is.Null);
        cart.Enabled = true;
        Assert.That(DistanceToWall(), Is.EqualTo(3).Within(0.001f));
        wall.Entity.Destroy();
        Assert.That(DistanceToWall(), Is.Null);

        // Null means that nothing was hit. The mask leaves out the figure that stands in the way.
        float? DistanceToWall() =>
            runtime.Physics.Raycast(Vector2.Zero, Vector2.UnitX, 20, PhysicsLayers.Mask("Wall"), out var hit) ? hit.Distance : null;
    }

    /// <summary>
    /// The face of the wall is at 1 and the figure reaches to 0.4, which leaves 0.6 to go. A miss
    /// gives the distance 0.
    /// </summary>
    [TestCase(1, 0, true, 0.6f, Description = "straight into the wall")]
    [TestCase(-1, 0, false, 0, Description = "away from it")]
    [TestCase(0, 1, false, 0, Description = "along it")]
    public void A_cast_meets_only_what_the_way_leads_into(float x, float y, bool isHit, float distance)
    {
        PlaceWall(1.5f, 0).Entity.Transform.LocalScale = new Vector3(1, 9, 1);
        // Circle and box are equally wide, so both must give the same distance. The figure of the
        // first round stays in the world, but the mask asks for walls only.
        foreach (var round in new[] { true, false })
        {
            var figure = Place("Figure", 0, 0).Add<Collider>(round ? new CircleCollider { Radius = 0.4f } : new BoxCollider { Size = new Vector2(0.8f) });
            Assert.That(runtime.Physics.Cast(figure, new Vector2(x, y), 2, PhysicsLayers.Mask("Wall"), out var hit), Is.EqualTo(isHit));
            Assert.That(hit.Distance, Is.EqualTo(distance).Within(0.001f));
            if (isHit)
                Assert.That(hit.Normal, Is.EqualTo(-Vector2.UnitX).Using<Vector2>(Near));
        }
    }

    [Test]
    public void Between_two_steps_entities_are_shown_on_their_way()
    {
        var figure = PlaceFigure(0, 0);
        figure.Velocity = new Vector2(6, 0);
        // One and a half steps of time make two steps of 0.1 each. The body is therefore at 0.2
        // already, while the entity is shown at 0.15, where the time really is.
        runtime.RunFrame(1.5 / 60);
        Assert.That(figure.Transform.Position.X, Is.EqualTo(0.15f).Within(0.001f), "half way of the second step");
        Assert.That(figure.Position.X, Is.EqualTo(0.2f).Within(0.001f));
        runtime.RunFrame(1.5 / 60);
        Assert.That(figure.Transform.Position.X, Is.EqualTo(0.3f).Within(0.001f));
        figure.Transform.Position = new Vector3(-5, 0, 0);
        // After a move by the game the display starts from the new place: half a step gives 0.05
        // from -5, without sliding over from the old one.
        runtime.RunFrame(0.5 / 60);
        Assert.That(figure.Transform.Position.X, Is.EqualTo(-4.95f).Within(0.001f), "on from where the game has put it");
    }

    [TestCase(12)]
    [TestCase(30)]
    [TestCase(50)]
    [TestCase(75)]
    [TestCase(120)]
    [TestCase(144)]
    public void Entities_move_evenly_on_every_display(int framesPerSec)
    {
        var figure = PlaceFigure(0, 0);
        figure.Velocity = new Vector2(6, 0);
        var last = 0.0;
        for (var frame = 0; frame < 300; frame++)
        {
            var before = figure.Transform.Position.X;
            // Adds 0 to 0.4 ms in a changing pattern, so that the frames differ slightly in
            // length.
            var now = (frame / (double)framesPerSec) + (frame * 7 % 5 * 0.0001);   // frames are never equally long
            runtime.RunFrame(now - last);
            // The way shown must fit the length of the frame itself, not a whole number of steps.
            // The first frames are left out.
            if (frame > 10)
                Assert.That(figure.Transform.Position.X - before, Is.EqualTo(6 * (now - last)).Within(0.001), $"frame {frame}");
            last = now;
        }
    }

    [TestCase(59.94, 2, Description = "a frame that comes late")]
    [TestCase(61, 0.2, Description = "slow motion")]
    public void Entities_do_not_jump_on_a_display_of_nearly_60_Hz(double framesPerSec, double other)
    {
        var figure = PlaceFigure(0, 0);
        figure.Velocity = new Vector2(6, 0);
        for (var frame = 0; frame < 2000; frame++)
        {
            // Frame 1499 is the odd one. All others are a little longer or shorter than a step, so
            // that over 2000 frames the display drifts against the steps.
            var steps = frame % 1500 == 1499 ? other : 60 / framesPerSec;
            var before = figure.Transform.Position.X;
            runtime.RunFrame(steps / 60);
            // A step is 0.1 units long. The tolerance is a tenth of that, so a step shown twice or
            // left out would be seen.
            Assert.That(figure.Transform.Position.X - before, Is.EqualTo(steps * 0.1).Within(0.01), $"frame {frame}");
        }
    }

    [Test]
    public void Whoever_stands_still_is_shown_in_the_same_place_in_each_frame()
    {
        // A float cannot hold -997.3 exactly, so working out a place between two equal ones could
        // shift it by a rounding error. The comparison below allows none.
        var figure = PlaceFigure(-997.3f, 0);
        var before = figure.Transform.Position;
        for (var frame = 0; frame < 20; frame++)
        {
            runtime.RunFrame(1 / 144.0);
            Assert.That(figure.Transform.Position, Is.EqualTo(before), $"frame {frame}");
        }
    }

    [Test]
    public void Steady_play_allocates_nothing()
    {
        PlaceWall(3, 0);
        // Figures come down from y = 1 and shots rise from -1 at the same x. Where no wall is in
        // the way they enter each other after 0.75 s, in the first Play, and part after 1.25 s, in
        // the second.
        for (var i = 0; i < 30; i++)
        {
            PlaceFigure(i * 0.3f - 4, 1).Velocity = new Vector2(0, -1);
            var shot = Place("Shot", i * 0.3f - 4, -1);
            shot.Add(new CircleCollider { Radius = 0.1f, IsTrigger = true });
            shot.Add(new Rigidbody { Velocity = new Vector2(0, 1) });
        }
        var guest = PlaceFigure(0, 6);   // a figure that is switched off and on like one of a pool, and has a box that turns over
        new Entity("Shield", guest.Entity).Add(new BoxCollider { Offset = new Vector2(0, 1) });
        // The first round lets lists grow and code be compiled, so that only steady play is
        // measured.
        Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        // An object takes at least 24 bytes in a 64-bit process, so one object in each of the 60
        // frames would reach the limit.
        const int SmallestObjectInEachFrame = 24 * 60;
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(SmallestObjectInEachFrame));

        // Plays one second. The guest is on for five frames and off for five, and is mirrored
        // after every two, so changes of shape and of presence are measured too.
        void Play()
        {
            for (var i = 0; i < 60; i++)
            {
                guest.Entity.SetActive(i % 10 < 5);
                guest.Transform.LocalScale = new Vector3(i % 4 < 2 ? 1 : -1, 1, 1);
                runtime.Physics.Raycast(new Vector2(-9, 0), Vector2.UnitX, 20, everything, out _);
                runtime.RunFrame(1 / 60.0);
            }
        }
    }

    private static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.001f;

    /// <summary>
    /// Layer and position are set before the entity joins the world, so it never shows up at the
    /// origin or on another layer.
    /// </summary>
    private Entity Place(string layer, float x, float y)
    {
        var entity = new Entity(layer) { Layer = PhysicsLayers.Index(layer) };
        entity.Transform.LocalPosition = new Vector3(x, y, 0);
        return runtime.Scenes.Persistent.Add(entity);
    }

    private Collider PlaceWall(float x, float y) => Place("Wall", x, y).Add(new BoxCollider());

    /// <summary>
    /// Rotation is frozen, so a test that wants a figure to turn has to allow it first.
    /// </summary>
    private Rigidbody PlaceFigure(float x, float y)
    {
        var figure = Place("Figure", x, y);
        figure.Add(new CircleCollider { Radius = 0.4f });
        return figure.Add(new Rigidbody { FreezeRotation = true });
    }

    /// <summary>
    /// Collects the contact hooks of its entity. Stays counts solid contacts and triggers together,
    /// so a test that needs them apart must use only one kind.
    /// </summary>
    private sealed class ContactLog : Component
    {
        public List<Contact> Entered { get; } = [];

        public List<string> Calls { get; } = [];

        public int Stays { get; private set; }

        /// <summary>The places at which the body has entered another one.</summary>
        public List<Vector3> Places { get; } = [];

        public Action? Entering { get; set; }

        protected internal override void OnCollisionEnter(in Contact contact) => Entered.Add(contact);

        protected internal override void OnCollisionStay(in Contact contact) => Stays++;

        protected internal override void OnTriggerEnter(Collider other)
        {
            Calls.Add("in");
            // Noted before Entering runs, so the place is that of the contact, even if the action
            // then moves the entity.
            Places.Add(Transform.Position);
            Entering?.Invoke();
        }

        protected internal override void OnTriggerStay(Collider other) => Stays++;

        protected internal override void OnTriggerExit(Collider other) => Calls.Add("out");
    }
}
