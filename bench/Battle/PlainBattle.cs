/*
 * Plays the battle with bodies for hero, monsters and walls, and with shots as plain values that
 * are moved and tested by hand. A step has three parts in a fixed order: BeginStep sets
 * velocities, looks for the hero and fires, the world moves the bodies, and EndStep flies the
 * shots and counts the step. Step does all three; whoever shares a world among battles calls the
 * outer two and steps the world once between them. The query callbacks answer through fields, so
 * each query is prepared and read in one place.
 */
using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;

namespace Battle;

/// <summary>The battle on the physics library alone, as fast as it can be written by hand: what an engine is measured by.</summary>
internal sealed class PlainBattle : IBattle
{
    private const Category Walls = Category.Cat1;
    private const Category Monsters = Category.Cat2;
    private const Category Heroes = Category.Cat3;

    private readonly World world;
    private readonly World sight;   // the walls alone, so that a look meets nothing else
    /// <summary>
    /// Added to each starting place, so that battles in a shared world stand apart. Places read
    /// from outside contain it too.
    /// </summary>
    private readonly Vector2 corner;
    private readonly Body hero;
    private readonly Monster[] horde = new Monster[Rules.MonsterCount];
    private readonly Shot[] shots = new Shot[Rules.ShotCount];
    private readonly CircleShape shotShape = new(Rules.ShotRadius, 1);
    /// <summary>
    /// Both callbacks are made once in the constructor, so that the many looks and queries of a
    /// step need no new delegates.
    /// </summary>
    private readonly RayCastReportFixtureDelegate onWallSeen;
    private readonly QueryReportFixtureDelegate onShotNear;
    /// <summary>
    /// This and the next two fields carry values between a query and its callback. They hold only
    /// for the query in progress and are set afresh before each one.
    /// </summary>
    private Transform shotPlace = Transform.Identity;
    private bool isBlocked;
    private Fixture? struck;
    private long random = 1;
    private int shotCount, monsterHits, wallHits, sightings;

    public PlainBattle()
        : this(new World(Vector2.Zero), new World(Vector2.Zero), number: 0) { }

    /// <summary>One of several that stand side by side.</summary>
    public PlainBattle(World world, World sight, int number)
    {
        (this.world, this.sight, corner) = (world, sight, new Vector2(0, number * Rules.ArenaDistance));
        // A static setting, which applies to all worlds of the process and not just to this one.
        Settings.ContinuousPhysics = false;
        onWallSeen = (_, _, _, _) =>
        {
            isBlocked = true;
            // Ends the ray at the first wall reported, since one is enough to block the view.
            return 0;
        };
        onShotNear = FindStruck;
        BuildWalls(world);
        BuildWalls(sight);
        hero = Add(world.CreateCircle(Rules.FigureRadius, 1, corner + Convert(Rules.HeroStart), BodyType.Kinematic), Heroes);
        for (var i = 0; i < horde.Length; i++)
        {
            var body = Add(world.CreateCircle(Rules.FigureRadius, 1, corner + Convert(Rules.StartOf(i)), BodyType.Dynamic), Monsters);
            body.FixedRotation = true;
            // The tag leads from a struck fixture back to its monster; walls get none.
            body.Tag = horde[i] = new Monster(body);
        }
    }

    public int Steps { get; private set; }

    public (int MonsterHits, int WallHits, int Sightings) Work => (monsterHits, wallHits, sightings);

    public int ShotCount => shotCount;

    public System.Numerics.Vector2 HeroPlace => new(hero.Position.X, hero.Position.Y);

    public (System.Numerics.Vector2 Place, float Angle, int Health, bool SeesHero) MonsterAt(int index)
    {
        var monster = horde[index];
        return (new(monster.Body.Position.X, monster.Body.Position.Y), monster.Angle, monster.Health, monster.SeesHero);
    }

    /// <summary>
    /// Only an index below ShotCount names a shot that has been fired.
    /// </summary>
    public (System.Numerics.Vector2 Place, float Angle) ShotAt(int index)
    {
        ref readonly var shot = ref shots[index];
        return (new(shot.Position.X, shot.Position.Y), shot.Angle);
    }

    public void Step()
    {
        BeginStep();
        world.Step(Rules.StepTime);
        EndStep();
    }

    /// <summary>
    /// Must run before the world's step, which then applies these velocities. A shot fired here
    /// makes its first move in EndStep of the same step.
    /// </summary>
    public void BeginStep()
    {
        hero.LinearVelocity = Convert(Rules.HeroVelocity(Steps));
        foreach (var monster in horde)
            Hunt(monster);
        if (shotCount < shots.Length)
            Fire(ref shots[shotCount++]);
    }

    public void EndStep()
    {
        // Slots from shotCount on are still empty and must not fly.
        for (var i = 0; i < shotCount; i++)
            Fly(ref shots[i]);
        Steps++;
    }

    private static Vector2 Convert(System.Numerics.Vector2 vector) => new(vector.X, vector.Y);

    private void BuildWalls(World world)
    {
        foreach (var (center, size) in Rules.Walls)
            Add(world.CreateRectangle(size.X, size.Y, 1, corner + Convert(center)), Walls);
        foreach (var pillar in Rules.Pillars)
            Add(world.CreateCircle(Rules.PillarRadius, 1, corner + Convert(pillar)), Walls);
    }

    /// <summary>
    /// Without friction, bodies slide along each other and along walls. Sleep is ruled out, so that
    /// resting bodies stay part of the work.
    /// </summary>
    private static Body Add(Body body, Category category)
    {
        foreach (var fixture in body.FixtureList)
        {
            fixture.CollisionCategories = category;
            fixture.Friction = 0;
        }
        body.SleepingAllowed = false;
        return body;
    }

    private void Hunt(Monster monster)
    {
        var (from, to) = (monster.Body.Position, hero.Position);
        var way = to - from;
        monster.Angle = MathF.Atan2(way.Y, way.X);
        monster.Body.LinearVelocity = way * (Rules.MonsterSpeed / way.Length());
        // The callback can only set the flag, so it has to be cleared before each look.
        isBlocked = false;
        sight.RayCast(onWallSeen, from, to);
        monster.SeesHero = !isBlocked;
        if (!isBlocked)
            sightings++;
    }

    /// <summary>
    /// Overwrites the slot with a new shot of age 0, both for the first launch and for every later
    /// one.
    /// </summary>
    private void Fire(ref Shot shot)
    {
        var way = Rules.NextDirection(ref random);
        shot = new Shot(hero.Position, Convert(way * Rules.ShotSpeed), MathF.Atan2(way.Y, way.X), 0);
    }

    private void Fly(ref Shot shot)
    {
        // A move is 10 / 60, about 0.17 units, and a shot is 0.2 wide, so successive places
        // overlap and leave no gap on its path.
        shot.Position += shot.Velocity * Rules.StepTime;
        shotPlace.p = shot.Position;
        struck = null;
        var reach = new Vector2(Rules.ShotRadius, Rules.ShotRadius);
        world.QueryAABB(onShotNear, new AABB(shot.Position - reach, shot.Position + reach));
        // The tag tells monsters from walls; struck stays null if the query found nothing.
        if (struck?.Body.Tag is Monster monster)
        {
            monsterHits++;
            if (--monster.Health == 0)
                monster.Health = Rules.FullHealth;
        }
        else if (struck != null)
        {
            wallHits++;
        }
        // A shot that struck is replaced without being aged. One that strikes nothing is replaced
        // in its 120th flight step.
        if (struck != null || ++shot.Age == Rules.ShotLife)
            Fire(ref shot);
    }

    /// <summary>
    /// Returning true goes on with the query, false ends it, so the first real overlap wins. The
    /// query compares boxes only, hence the exact test of the shapes. The hero is passed over
    /// because shots start inside him.
    /// </summary>
    private bool FindStruck(Fixture fixture)
    {
        if (fixture.CollisionCategories == Heroes)
            return true;
        fixture.Body.GetTransform(out var place);
        if (!Collision.TestOverlap(shotShape, 0, fixture.Shape, 0, ref shotPlace, ref place))
            return true;
        struck = fixture;
        return false;
    }

    private sealed class Monster(Body body)
    {
        public Body Body => body;

        public int Health { get; set; } = Rules.FullHealth;

        public float Angle { get; set; }

        public bool SeesHero { get; set; }
    }

    /// <summary>
    /// A value in an array, changed in place through ref parameters; a copy would lose its move.
    /// </summary>
    private record struct Shot(Vector2 Position, Vector2 Velocity, float Angle, int Age);
}
