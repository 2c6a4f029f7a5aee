/*
 * Launches shots in a simulated arena and measures where they are, how they move and when they
 * end. Some come from the game's own templates by key; others are set up in the test, registered
 * as a template by Take and assembled by Build, so that speed and lifetime are known numbers.
 * Launch sends a shot in a direction and LaunchTo sends it to a point, after which Step or
 * RunFrame moves the game on. The arenas mostly leave the hero without moving and fixed weapons,
 * so that his own fire does not disturb the measurement.
 */
using System.Numerics;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons.Projectiles;

namespace Game.Tests.Fights;

/// <summary>Tests what a shot does when it has hit somebody or comes to the end of its way.</summary>
public sealed class ProjectileTests
{
    [Test]
    public void A_sticky_shot_rides_along_until_its_time_is_over()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = PlaceDummy(arena, new Vector3(3, 0, 0));
        var shot = Launch(arena, () => new AProjectile { speed = 9, lifeTime = 2, projectileType = AProjectile.Type.Stick }, Vector3.UnitX);
        arena.Game.Step(1);
        // At speed 9 the shot covers the 3 units well within the first second, so it is already
        // stuck here. Moving the dummy by 1 shows whether it follows: one that stayed behind would
        // be about 1 away, beyond the 0.8 allowed.
        dummy.Transform.Position += Vector3.UnitY;
        arena.Game.Step(0.1);
        Assert.That(Vector3.Distance(shot.Transform.Position, dummy.GetCenterPosition()), Is.LessThan(0.8f));
        // By now 2.6 have passed, more than the lifetime of 2. The shot has to be gone without
        // taking the dummy with it.
        arena.Game.Step(1.5);
        Assert.That((shot.IsActive(), dummy.IsActive()), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_bullet_that_strikes_nobody_raises_dust_where_it_was_aimed()
    {
        using var arena = new Arena(movingWeapon: 0);
        arena.Hero.Lock();
        arena.Hero.Transform.Position = Vector3.Zero;
        var aim = new Vector3(2, 1, 0);
        // No step follows before the check, so the dust has to be there as soon as Shoot returns.
        arena.Hero.GetFixedWeapon()!.Shoot(arena.Hero.GetCenterPosition(), aim);
        // Comparing with a list of one place also checks the number: a second cloud of dust would
        // fail as well as a misplaced one.
        Assert.That(arena.Game.FindAll<AEffect>().Where(effect => effect.GetName()?.StartsWith("Effect/Concrete_Hit", StringComparison.Ordinal) == true).Select(effect => effect.Transform.Position),
            Is.EqualTo(new[] { aim }));
    }

    [Test]
    public void An_arrow_flies_as_much_further_as_a_fever_lets_the_hero_shoot()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2302);
        DataBase.Current.GetLobby().GetHeroDatas().GetHero(1).SetStar(5);   // with five stars the fever is strongest
        // The hero is set up again so that the stars given above reach him.
        arena.Game.Run(arena.Hero.SetUp(DataBase.Current.GetDungeon().GetHero()));
        var usual = MeasureFlight();
        arena.Hero.Fever.AddCumulate(15000);
        arena.Game.RunUntil(arena.Hero.Fever.IsInFever, 2);
        arena.Game.Step(1.5);   // until the slow motion at the beginning of the fever is over
        // With a bonus of 0.2, for example, the flight in the fever must be 1.2 times the usual
        // one, give or take 0.03.
        Assert.That(MeasureFlight() / usual, Is.EqualTo(1 + arena.Hero.GetRangeBonus()).Within(0.03));

        float MeasureFlight()
        {
            arena.Hero.GetFixedWeapon()!.Shoot(arena.Hero.GetCenterPosition(), arena.Hero.GetCenterPosition() + Vector3.UnitX);
            // Single demands that just one shot is in the air. The loop below keeps to this by
            // running until the arrow has ended, so the next measurement starts with none.
            var arrow = arena.Game.FindAll<AProjectile>().Single(shot => shot.IsActive());
            var (start, length) = (arrow.Transform.Position, 0f);
            // The distance is taken before each step and only while the arrow is active, so the
            // last value is the furthest place seen and not one it gets after its end.
            for (; arrow.IsActive(); arena.Game.Step())
                length = Vector3.Distance(start, arrow.Transform.Position);
            return length;
        }
    }

    [TestCase(13)]
    [TestCase(21)]
    public void A_bouncing_shot_comes_back_from_the_wall(int seed)
    {
        using var arena = new Arena(seed, movingWeapon: 0, fixedWeapon: 0);
        var shot = Launch(arena, () => new AProjectile { speed = 9, lifeTime = 6, projectileType = AProjectile.Type.Reflect }, Vector3.UnitX);
        // A negative X velocity means that the shot, sent to the right, has been thrown back. Only
        // then does the longer flight begin, after which it must still be inside the arena.
        arena.Game.RunUntil(() => shot.GetVelocity().X < 0, 3);
        arena.Game.Step(4);
        Assert.That(MathF.Abs(shot.Transform.Position.X), Is.LessThan(Arena.HalfWidth));
        Assert.That(MathF.Abs(shot.Transform.Position.Y), Is.LessThan(Arena.HalfHeight));
    }

    [TestCase("Damage/grenade", Description = "in an arc")]
    [TestCase("MonsterDamage/Catch/sock", Description = "straight")]
    public void A_shot_at_a_point_moves_in_each_frame_of_a_fast_display(string kind)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var shot = arena.Game.Framework.Take<AProjectile>(kind)!;
        shot.LaunchTo(arena.Hero.GetThrowWeapon(), Vector3.Zero, new Vector3(4, 0, 0));
        arena.Game.Step(0.1);
        for (var frame = 0; frame < 20; frame++)
        {
            var before = shot.Transform.Position;
            // Twenty single frames of 1/240 are checked one by one. A shot moved only 60 times a
            // second would stand still in three of four frames and fail.
            arena.Game.Runtime.RunFrame(1 / 240.0);
            Assert.That(shot.Transform.Position.X, Is.GreaterThan(before.X));
        }
    }

    /// <summary>
    /// The way goes 3 to the right and rises by up. With 1.5 the slope is 0.5, and turning back X
    /// alone makes it -0.5. With 3 the slope is 1 and the shot meets the corner after 2 units each
    /// way; X and Y both turn, so the slope stays 1.
    /// </summary>
    [TestCase(0, 1.5f, -0.5f, Description = "as steeply as it has come")]
    [TestCase(Arena.HalfHeight - 2, 3, 1, Description = "out of a corner")]
    public void Dynamite_rolls_back_from_the_wall(float y, float up, float slope)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dynamite = arena.Game.Framework.Take<AProjectile>("Damage/dynamite")!;
        dynamite.LaunchTo(arena.Hero.GetThrowWeapon(), new Vector3(Arena.HalfWidth - 2, y, 0), new Vector3(Arena.HalfWidth + 1, y + up, 0));
        arena.Game.Step(1);
        var way = dynamite.GetVelocity();
        // A clear movement to the left is demanded first, which also keeps the division below away
        // from zero.
        Assert.That(way.X, Is.LessThan(-0.1f));
        Assert.That(way.Y / way.X, Is.EqualTo(slope).Within(0.01f));
    }

    [TestCase(-0.2f, -3)]
    [TestCase(-0.2f, 3)]
    [TestCase(0.7f, 3, Description = "the hand is even behind the wall")]
    public void Dynamite_comes_out_of_the_wall_at_which_the_hero_stands(float depth, float way)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dynamite = arena.Game.Framework.Take<AProjectile>("Damage/dynamite")!;
        arena.Hero.Transform.Position = new Vector3(0, Arena.HalfHeight - 0.8f, 0);
        // The hand is 0.2 before the wall or 0.7 behind it, and the throw goes 3 units further out
        // or back into the room.
        var hand = new Vector3(0, Arena.HalfHeight + depth, 0);
        dynamite.LaunchTo(arena.Hero.GetThrowWeapon(), hand, hand + new Vector3(0, way, 0));
        arena.Game.Step(1);
        // The hero stands 0.8 below the wall, so the dynamite must end more than 1.5 below it, on
        // his inner side and not between him and the wall.
        Assert.That(arena.Hero.Transform.Position.Y - dynamite.Transform.Position.Y, Is.GreaterThan(0.7f));
    }

    [TestCase("Trap/Rock")]
    [TestCase("MonsterDamage/Throw/goblin-bomber")]
    public void After_slow_motion_too_a_blast_comes_when_its_mark_is_full_and_its_picture_has_landed(string key)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var shot = arena.Game.Framework.Take<AProjectile>(key)!;
        shot.LaunchTo(null, Vector3.Zero, Vector3.UnitX);
        var (mark, picture, full, height) = (shot.GetAim()!, shot.Entity.FindChild("Look")!, 0f, 0f);
        // Gauge and height are read before each step, so after the loop they hold the last values
        // seen while the mark still showed. The first 60 frames run at a third of the speed: if
        // mark, picture and blast did not follow the same time, the gauge would not be full or the
        // picture would still hang in the air.
        for (var frame = 0; mark.Entity.ActiveInHierarchy; frame++)
        {
            (full, height) = (mark.GetGauge(), picture.Transform.LocalPosition.Y);
            arena.Game.Runtime.Clock.TimeScale = frame < 60 ? 0.3333f : 1;   // as at the beginning of a fever
            arena.Game.Step();
        }
        Assert.That(full, Is.EqualTo(1).Within(0.05));
        Assert.That(height, Is.Zero.Within(0.2));
    }

    [Test]
    public void A_splitting_shot_sends_its_parts_evenly_to_all_sides()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        // The part's template has to be known before the launch, since the splitting shot names it
        // only by its path. A lifetime of 3 keeps the parts flying when they are counted at 0.5,
        // after the split at 0.2.
        arena.Game.Runtime.Assets.AddTemplate("Test/part", () => Build(new AProjectile { speed = 2, lifeTime = 3 }));
        Launch(arena, () => new AProjectileSplit { speed = 9, lifeTime = 0.2f, splitCount = 4, splitDamagePath = "Test/part" }, Vector3.UnitX);
        arena.Game.Step(0.5);
        // Adding 360 and taking the remainder brings angles into one range: -90 becomes 270.
        // Rounding comes before the remainder, so -0.3 gives 360 and then 0 instead of 359.7.
        var ways = arena.Game.FindAll<AProjectile>().Select(part => MathF.Round(part.GetVelocity().ToAngle() + 360) % 360).Order();
        Assert.That(ways, Is.EqualTo([0, 90, 180, 270]));
    }

    [Test]
    public void A_dagger_waits_beside_its_sender_before_it_flies()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        // Equal minimum and maximum take chance out of the waiting time, so the dagger is due at
        // 0.6.
        var dagger = Take(arena, () => new AFlyingDagger { speed = 9, lifeTime = 9, hover = new Hover { fireTimeRangeMin = 0.6f, fireTimeRangeMax = 0.6f } });
        dagger.LaunchTo(arena.Hero.GetThrowWeapon(), Vector3.Zero, new Vector3(8, 0, 0));
        arena.Game.Step(0.5);
        // At 0.5 it still waits, on the side away from its goal at x = 8. At 1.3 it has had 0.7
        // for its flight and must be past 1.
        Assert.That(dagger.Transform.Position.X, Is.LessThan(0));
        arena.Game.Step(0.8);
        Assert.That(dagger.Transform.Position.X, Is.GreaterThan(1));
    }

    [Test]
    public void A_shot_that_flies_along_a_wall_reaches_the_next_one()
    {
        using var arena = new Arena();
        var shot = arena.Game.Framework.Take<AProjectile>("Damage/swordfish")!;
        shot.Launch(arena.Hero.GetFixedWeapon(), new Vector3(Arena.HalfWidth - 3, Arena.HalfHeight - 0.6f, 0), Vector3.UnitX);
        var end = 0f;
        while (shot.IsActive())
        {
            end = shot.Transform.Position.X;
            arena.Game.Step();
        }
        // The shot starts 3 from the right wall and 0.6 below the upper one. It has to end about
        // 0.75 from the right wall, after some 2.25 units; one that caught on the upper wall would
        // stop near its start.
        Assert.That(end, Is.EqualTo(Arena.HalfWidth - 0.5f - 0.25f).Within(0.2f));
    }

    [Test]
    public void A_curved_shot_flies_over_whoever_stands_in_the_first_half_of_its_way()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        PlaceDummy(arena, new Vector3(1.5f, 0, 0));
        var shot = Take(arena, () => new AProjectileBezier { speed = 1, lifeTime = 9 });
        shot.LaunchTo(arena.Hero.GetThrowWeapon(), new Vector3(0, 0.4f, 0), new Vector3(8, 0.4f, 0));
        arena.Game.Step(0.8);
        // The dummy stands at 1.5 on a way of 8 units, so in its first half. Being past 4 and
        // still active means the shot went over the dummy without being used up. It gets there in
        // 0.8 with a speed of 1, so speed is not units per second for this kind.
        Assert.That((shot.IsActive(), shot.Transform.Position.X > 4), Is.EqualTo((true, true)));
    }

    private static AMonster PlaceDummy(Arena arena, Vector3 place) => arena.PlaceReadyMonster(604, place);

    /// <summary>
    /// The shot starts at the hero's centre and has his throwing weapon as its source, which is
    /// there even in arenas without the other two.
    /// </summary>
    private static T Launch<T>(Arena arena, Func<T> projectile, Vector3 way)
        where T : AProjectile
    {
        var shot = Take(arena, projectile);
        shot.Launch(arena.Hero.GetThrowWeapon(), arena.Hero.GetCenterPosition(), way);
        return shot;
    }

    /// <summary>
    /// The key contains only the type's name, so two different setups of one type in the same arena
    /// would share it. Use one setup for each type, or a key of its own as "Test/part" has.
    /// </summary>
    private static T Take<T>(Arena arena, Func<T> projectile)
        where T : AProjectile
    {
        arena.Game.Runtime.Assets.AddTemplate("Test/" + typeof(T).Name, () => Build(projectile()));
        return arena.Game.Framework.Take<T>("Test/" + typeof(T).Name)!;
    }

    /// <summary>
    /// Runs inside the template's factory, so each shot that is built gets its own entity and
    /// projectile. The projectile is added last, when layer, body and collider are already in
    /// place.
    /// </summary>
    private static Entity Build(AProjectile projectile)
    {
        var root = new Entity("Shot") { Layer = Zantor.Actors.Layers.Damage };
        root.Add(new Engine.Physics.Rigidbody { FreezeRotation = true });
        root.Add(new Engine.Physics.CircleCollider { Radius = 0.12f, IsTrigger = true });
        root.Add(projectile);
        return root;
    }
}
