/*
 * Lets agents walk through a small room with walls and checks the ways they take, the states they
 * end in and the memory they use. SetUp builds the room as a navigation area whose obstacles are
 * the colliders of the layer Wall. Wall and Walker place things in coordinates of the room, while
 * GoTo and FindNearest take places in the world, which Place works out. After GoTo the tests let
 * time pass and then read the agent's State.
 */
using System.Numerics;
using Engine.Navigation;
using Engine.Physics;

namespace Engine.Tests.Navigation;

public sealed class NavigationTests
{
    private Runtime runtime = null!;
    private Entity room = null!;

    [SetUp]
    public void SetUp()
    {
        runtime = new Runtime();
        // Figures meet each other too, so walkers push one another. Only walls are obstacles for
        // the search of a way.
        runtime.Physics.SetMeetings(("Figure", "Wall"), ("Figure", "Figure"));
        runtime.Navigation.Obstacles = PhysicsLayers.Mask("Wall");
        room = runtime.Scenes.Persistent.Add(new Entity("room"));
        // Far from the origin on purpose: a mix-up of room and world coordinates shows at once.
        // The same offset is written into Place and has to change with it.
        room.Transform.Position = new Vector3(-1000, 500, 0);
        room.Add(new NavigationArea { Size = new Vector2(16, 10) });
    }

    [TearDown]
    public void TearDown() => runtime.Dispose();

    [Test]
    public void An_agent_walks_round_a_wall_and_says_when_it_is_there()
    {
        // The wall reaches from y = -5 to 3 in a room that ends at 5, so the way leads round its
        // upper end.
        Wall(0, -1, 1, 8);
        var agent = Walker(-4, 0);
        agent.GoTo(Place(4, 0));
        // The greatest height above the middle of the room. A walker of radius 0.3 needs about 3.3
        // to pass the corner at 3, and more than 4.2 would be a detour.
        var longest = 0f;
        // Ends after 12 s at the latest, so an agent that never arrives fails the test instead of
        // hanging it.
        for (var i = 0; i < 60 * 12 && agent.State == AgentState.Moving; i++)
        {
            runtime.Step(1 / 60.0);
            longest = MathF.Max(longest, agent.Transform.Position.Y - 500);
        }
        Assert.That(agent.State, Is.EqualTo(AgentState.Reached));
        Assert.That(Distance(agent, 4, 0), Is.LessThan(0.05f));
        Assert.That(longest, Is.InRange(3.2f, 4.2f), "close round the corner");
    }

    [Test]
    public void What_opens_and_closes_changes_the_way()
    {
        // The two walls and the door together close the room from y = -5 to 5.
        Wall(0, 3, 1, 4);
        Wall(0, -3, 1, 4);
        var door = Wall(0, 0, 1, 2);
        var agent = Walker(-4, 0);
        agent.GoTo(Place(4, 0));
        runtime.Step(6);
        Assert.That(agent.State, Is.EqualTo(AgentState.Blocked));
        // The door's face is at -0.5 and the walker has a radius of 0.3, so it cannot get further
        // than -0.8.
        Assert.That(agent.Transform.Position.X + 1000, Is.InRange(-1.2f, -0.8f), "as near as it gets");

        door.SetActive(false);
        // The agent has given up in the state Blocked and is sent off again once the door is open.
        agent.GoTo(Place(4, 0));
        runtime.Step(1);
        Assert.That(agent.State, Is.EqualTo(AgentState.Moving));
        runtime.Step(4);
        Assert.That(agent.State, Is.EqualTo(AgentState.Reached));
    }

    [Test]
    public void What_is_pushed_aside_opens_the_way()
    {
        Wall(0, 3, 1, 4);
        Wall(0, -3, 1, 4);
        // The crate fills 1.9 of a gap of 2, which leaves 0.05 on either side for a walker 0.6
        // wide. With a body it can be pushed, though it is on the layer of walls.
        var crate = Wall(0, 0, 1, 1.9f).Add(new Rigidbody { FreezeRotation = true, LinearDamping = 3 });
        var agent = Walker(-4, 0);
        agent.GoTo(Place(4, 3));
        runtime.Step(6);
        Assert.That(agent.State, Is.EqualTo(AgentState.Blocked));

        // Sends the crate off to the right and gives it two seconds to slow down. The goal lies at
        // y = 3, beside its path.
        crate.Velocity = new Vector2(10, 0);
        runtime.Step(2);
        agent.GoTo(Place(4, 3));
        runtime.Step(6);
        Assert.That(agent.State, Is.EqualTo(AgentState.Reached));
    }

    /// <summary>
    /// The thin wall covers x from 7.8 to 8, the edge of the room. From 7.7 there is free ground
    /// close by, while 9 is more than a unit from it and the middle of the block 1.5 from its
    /// sides.
    /// </summary>
    [TestCase(7.7f, 0, 0.5f, true)]
    [TestCase(9, 0, 0.5f, false)]
    [TestCase(0, 0, 0.5f, false, Description = "inside a wall")]
    public void The_nearest_free_place_is_found_within_a_distance(float x, float y, float within, bool isFound)
    {
        Wall(0, 0, 3, 3);
        Wall(7.9f, 0, 0.2f, 10);
        Assert.That(runtime.Navigation.FindNearest(Place(x, y), within, out var found), Is.EqualTo(isFound));
        // Holds for a failed search too: the place handed out may not lie further away than was
        // allowed.
        Assert.That(Vector2.Distance(found, Place(x, y)), Is.LessThanOrEqualTo(within));
    }

    [Test]
    public void Two_crowds_pass_each_other_through_a_gap_and_nobody_stays_behind()
    {
        // Leaves a gap from y = -1.5 to 1.5, through which both crowds have to go at the same
        // time.
        Wall(0, 3.25f, 1, 3.5f);
        Wall(0, -3.25f, 1, 3.5f);
        var agents = new List<NavigationAgent>();
        for (var i = 0; i < 12; i++)
        {
            var side = i % 2 == 0 ? -1 : 1;
            // Even numbers start on the left, odd ones on the right, in three lines and two rows.
            // Number 7, for example, has side 1, column 0 and row 1: it starts at (5, -1.5) and
            // goes to (-5, -1.5).
            var (column, row) = (i / 2 % 3, i / 6);
            var agent = Walker(side * (4 + row), (column - 1) * 1.5f);
            agent.GoTo(Place(-side * (4 + row), (column - 1) * 1.5f));
            agents.Add(agent);
        }
        runtime.Step(15);
        Assert.That(agents.Select(agent => agent.State), Is.All.EqualTo(AgentState.Reached));
    }

    [Test]
    public void Walking_allocates_nothing()
    {
        Wall(0, 0, 1, 6);
        var agents = Enumerable.Range(0, 8).Select(i => Walker(-4, i - 4)).ToArray();
        var before = 0L;
        for (var frame = 0; frame < 1200; frame++)
        {
            // The first 800 frames let buffers grow and code be compiled. Only the last 400 are
            // measured, and fewer than 1000 bytes means fewer than 3 a frame.
            if (frame == 800)
                before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var agent in agents)
                agent.GoTo(Place(frame / 100 % 2 == 0 ? 4 : -4, MathF.Sin(frame)));
            runtime.RunFrame(1 / 60.0);
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(1000));
    }

    /// <summary>
    /// Turns a place in the room into one in the world.
    /// </summary>
    private static Vector2 Place(float x, float y) => new(x - 1000, y + 500);

    private static float Distance(NavigationAgent agent, float x, float y) =>
        Vector2.Distance(new Vector2(agent.Transform.Position.X, agent.Transform.Position.Y), Place(x, y));

    /// <summary>
    /// Places a box by its centre, in coordinates of the room. The layer makes it an obstacle.
    /// </summary>
    private Entity Wall(float x, float y, float width, float height)
    {
        var wall = new Entity("wall", room) { Layer = PhysicsLayers.Index("Wall") };
        wall.Transform.LocalPosition = new Vector3(x, y, 0);
        wall.Add(new BoxCollider { Size = new Vector2(width, height) });
        return wall;
    }

    private NavigationAgent Walker(float x, float y)
    {
        var walker = new Entity("walker", room) { Layer = PhysicsLayers.Index("Figure") };
        walker.Transform.LocalPosition = new Vector3(x, y, 0);
        walker.Add(new CircleCollider { Radius = 0.3f });
        walker.Add(new Rigidbody { FreezeRotation = true, LinearDamping = 8 });   // the same damping as figures have, so that a push does not carry the walker off
        return walker.Add(new NavigationAgent { Speed = 2 });
    }
}
