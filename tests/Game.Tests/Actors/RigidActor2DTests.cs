/*
 * Checks how a RigidActor2D moves, meets walls, turns and returns from its pool, with real physics
 * in a TestGame. Each test places an actor and perhaps a wall in the persistent scene, gives an
 * order and runs frames. It then compares the position with what speed and time allow. The numbers
 * of the walls, speeds and times belong together, so changing one means working out the others
 * again.
 */
using System.Numerics;
using Engine.Physics;

namespace Game.Tests.Actors;

public sealed class RigidActor2DTests
{
    /// <summary>
    /// Two units away, so a move at speed 4 takes half a second.
    /// </summary>
    private static readonly Vector3 aim = new(2, 0, 0);

    private TestGame game = null!;

    /// <summary>
    /// NUnit runs the cases on one instance of the class by default, so the game is made anew for
    /// each case.
    /// </summary>
    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [TestCase(false, 60)]
    [TestCase(false, 144)]
    [TestCase(true, 30)]
    [TestCase(true, 60)]
    public void A_move_reaches_its_target_in_the_time_that_its_speed_asks_for(bool byVelocity, int framesPerSecond)
    {
        void Step(double seconds)
        {
            // Whole frames only: 0.25 seconds at 30 frames are 7.5, rounded to 8, which puts the
            // actor at about 1.07 instead of 1. The tolerance of 0.1 allows for that.
            for (var frames = Math.Round(seconds * framesPerSecond); frames > 0; frames--)
                game.Runtime.RunFrame(1.0 / framesPerSecond);
        }

        var actor = PlaceActor();
        // The move must keep its time in spite of this damping, and the body must have the same
        // value when it is over.
        actor.Entity.Get<Rigidbody>()!.LinearDamping = 5;
        if (byVelocity)
            actor.MoveToByVelocity(aim, 4, lockVelocity: true);
        else
            actor.MoveTo(aim, 4, lockVelocity: true);
        // The lock must swallow this push, or the actor would miss the target by more than 0.0001.
        actor.SetVelocity(new Vector3(0, 5, 0));

        Step(0.25);
        Assert.That(actor.GetPosition().X, Is.EqualTo(1).Within(0.1));
        Assert.That(actor.IsMoving(), Is.True);

        Step(0.3);
        Assert.That(Vector3.Distance(actor.GetPosition(), aim), Is.LessThan(0.0001));
        Assert.That(actor.Entity.Get<Rigidbody>()!.LinearDamping, Is.EqualTo(5));
        Assert.That(actor.IsMoving(), Is.False);

        actor.SetVelocity(new Vector3(0, 5, 0));
        Assert.That(actor.GetVelocity().Y, Is.EqualTo(5), "the lock ends with the move");
    }

    /// <summary>
    /// No speed, a negative speed, and a way too short to count.
    /// </summary>
    [TestCase(0f, 2f)]
    [TestCase(-1f, 2f)]
    [TestCase(1f, 0.0005f)]
    public void A_move_without_speed_or_way_does_not_begin(float speed, float distance)
    {
        var actor = PlaceActor();
        actor.MoveTo(new Vector3(distance, 0, 0), speed, lockVelocity: true);
        Assert.That((actor.IsMoving(), actor.GetMoveProgress()), Is.EqualTo((false, 2f)));
    }

    /// <summary>
    /// Being a trigger does not carry an actor through a wall, as the first case shows. Ignoring
    /// obstacles does, and so does the layer "Damage" without ignoring anything.
    /// </summary>
    [TestCase(false, false, "Player", false)]
    [TestCase(false, true, "Player", true)]
    [TestCase(true, true, "Player", true)]
    [TestCase(true, false, "Damage", true)]
    public void A_wall_stops_a_move_unless_the_actor_ignores_it(bool isSolid, bool ignores, string layer, bool passes)
    {
        var actor = PlaceActor(isSolid);
        actor.Entity.Layer = PhysicsLayers.Index(layer);
        actor.Ignore(ignores);
        PlaceWall(new Vector3(1, 0.5f, 0), new Vector2(0.2f, 2));
        actor.MoveTo(aim, 4, lockVelocity: false);
        // Unhindered, the actor is at about 1.8 by now, well past the wall at 1, but still on its
        // way to 2.
        game.Step(0.45);
        Assert.That(actor.GetPosition().X > 1, Is.EqualTo(passes));
    }

    [TestCase(0.9f)]
    [TestCase(-0.9f)]
    public void A_move_that_meets_a_wall_at_an_angle_slides_along_it(float up)
    {
        var actor = PlaceActor();
        PlaceWall(new Vector3(1, 0, 0), new Vector2(0.2f, 9));
        actor.MoveTo(new Vector3(3, up, 0), 3, lockVelocity: false);
        // The way is about 3.13 long and 2.7 of it would be done, so the move is still running
        // when it is judged.
        game.Step(0.9);
        Assert.That(actor.GetPosition().X, Is.LessThan(1));
        // Dividing by the signed height lets one range serve for both directions.
        Assert.That(actor.GetPosition().Y / up, Is.InRange(0.4, 1.1));
    }

    [Test]
    public void It_faces_where_it_goes_and_comes_out_of_its_pool_as_new()
    {
        var actor = PlaceActor();
        actor.SetVelocity(new Vector3(-3, 0, 0));
        actor.SetVelocity(new Vector3(0, 0.05f, 0));
        Assert.That(actor.GetDirection().X, Is.EqualTo(-1).Within(0.001), "such a small speed turns nobody");

        actor.MoveTo(aim, 1, lockVelocity: true);
        actor.SetPhysicsPaused(true);
        // Going into the pool and coming out must clear the direction, the move and the pause. If
        // the pause stayed, the actor would not rise by about 0.3 in the last step.
        actor.OnRestore();
        actor.OnAllocate();
        Assert.That(actor.GetDirection(), Is.EqualTo(Vector3.UnitX));
        Assert.That(actor.IsMoving(), Is.False);
        actor.SetVelocity(new Vector3(0, 3, 0));
        game.Step(0.1);
        Assert.That(actor.GetPosition().Y, Is.GreaterThan(0.2));
    }

    private TestActor PlaceActor(bool isSolid = true)
    {
        var entity = new Entity("Actor") { Layer = PhysicsLayers.Index("Player") };
        entity.Add(new Rigidbody { FreezeRotation = true });
        entity.Add(new CircleCollider { Radius = 0.25f, IsTrigger = !isSolid });
        var actor = entity.Add(new TestActor());
        game.Runtime.Scenes.Persistent.Add(entity);
        return actor;
    }

    private void PlaceWall(Vector3 place, Vector2 size)
    {
        var entity = new Entity("Wall") { Layer = PhysicsLayers.Index("Wall") };
        entity.Transform.Position = place;
        entity.Add(new BoxCollider { Size = size });
        game.Runtime.Scenes.Persistent.Add(entity);
    }

    private sealed class TestActor : RigidActor2D
    {
        public void Ignore(bool obstacles) => IgnoreObstacles = obstacles;
    }
}
