/*
 * Plays short boss fights in a simulated arena and checks, mostly, whether the hero has lost
 * health by the end. Enter builds a new arena for each test case. Most tests then call Meet, which
 * places a boss, fills the hero's health and returns when the first attack begins; Await goes on
 * to a later attack. PutHero moves the hero, often from inside the condition given to IsHurtUntil,
 * so that condition both steers him and ends the scene. Meet makes the hero vulnerable again, so a
 * test that wants him unhurt sets NoDamage after it.
 */
using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;
using Game.Sound;

namespace Game.Tests.Fights;

/// <summary>Each boss has one idea behind his first attack. A hero who finds the answer is not hurt, and any other is.</summary>
public sealed class BossTests
{
    private const int WaxKing = 191, BaronMole = 291, HoneyQueen = 391, MeltingPot = 491;
    private const int EmperorTiers = 1191, BaronRind = 1291, QueenOfSyrup = 1391, SunnySide = 1491;
    /// <summary>
    /// Serves as the hero's full health and as the damage that fells a monster. A float near this
    /// value moves in steps of 0.0625, so a hit far smaller than that would vanish in the
    /// comparison at the end of IsHurtUntil.
    /// </summary>
    private const float Health = 1000000;

    private Arena arena = null!;

    /// <summary>
    /// NUnit runs this before each test case, so no boss, wall or clock time carries over from one
    /// case to the next.
    /// </summary>
    [SetUp]
    public void Enter() => arena = new Arena(movingWeapon: 0, fixedWeapon: 0);

    [TearDown]
    public void Leave() => arena.Dispose();

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool The_flames_of_the_Wax_King_go_past_a_pillar(bool isBehindIt)
    {
        var king = Meet(WaxKing, new Vector3(3, 0, 0));
        // Taken before the hero is moved. The pillar then stands 2.5 from the king and the hero
        // 3.5 on the same line, which puts the pillar between them.
        var way = Vector3.Normalize(arena.Hero.GetCenterPosition() - king.GetCenterPosition());
        if (isBehindIt)
            Arena.AddWall(arena.Game.Place(new ABone()).Entity, (king.GetCenterPosition() + (2.5f * way)).Flat(), new Vector2(0.8f));
        PutHero(king.GetCenterPosition() + (3.5f * way));
        // The extra 1.5 seconds let flames that are still under way when the king opens reach the
        // hero.
        return IsHurtUntil(() => king.IsOpen, 1.5);
    }

    [Test]
    public void The_red_before_the_Wax_King_stays_for_all_his_flames_and_goes_when_he_is_open()
    {
        var king = Meet(WaxKing, new Vector3(3, 0, 0));
        var mark = king.GetCurrentWeapon()!.GetAim()!;
        var seen = new List<bool> { mark.Entity.ActiveSelf };
        arena.Game.RunUntil(() =>
        {
            // Only changes are recorded, so the list shows the order of states and not their
            // length. A mark that flickered once would give true, false, true, false and fail.
            if (mark.Entity.ActiveSelf != seen[^1])
                seen.Add(!seen[^1]);
            return king.IsOpen;
        }, 10);
        Assert.That(seen, Is.EqualTo(new[] { true, false }));
    }

    [TestCase(false, ExpectedResult = false)]
    [TestCase(true, ExpectedResult = true)]
    public bool Baron_Mole_runs_past_whoever_waits_for_him(bool runsAtOnce)
    {
        var baron = Meet(BaronMole, new Vector3(5, 0, 0));
        // The two cases differ only in this first half second. Afterwards both run the same way.
        arena.Hero.SetMoveInput(runsAtOnce ? Vector3.UnitY : Vector3.Zero);
        arena.Game.Step(0.5);   // by now the mark on the floor has stopped following the hero
        arena.Hero.SetMoveInput(Vector3.UnitY);
        return IsHurtUntil(() => baron.IsOpen);
    }

    [Test]
    public void Nobody_hurts_the_Honey_Queen_before_her_daughters()
    {
        var queen = Meet(HoneyQueen, new Vector3(4, 0, 0));
        // Shows that she can be targeted at first, so the false further down comes from her guard.
        Assert.That(queen.IsTargetable());
        arena.Game.RunUntil(() => queen.IsGuarded, 5);
        arena.Game.Step(2);
        queen.Hit(new HitInfo { Damage = 1 });
        Assert.That((queen.IsTargetable(), queen.GetHp()), Is.EqualTo((false, queen.GetHpMax())));
        foreach (var daughter in arena.Game.FindAll<AMonster>().Where(monster => monster != queen))
            daughter.Hit(new HitInfo { Damage = Health });
        // The same hit of 1 that took nothing from the guarded queen now has to cost her exactly
        // 1.
        queen.Hit(new HitInfo { Damage = 1 });
        Assert.That((queen.IsTargetable(), queen.GetHp()), Is.EqualTo((true, queen.GetHpMax() - 1)));
    }

    [Test]
    public void Nobody_takes_the_place_of_a_fallen_daughter()
    {
        var queen = Meet(HoneyQueen, new Vector3(4, 0, 0));
        arena.Hero.NoDamage = true;
        // Searches anew on each call and leaves out the dead and the inactive, so the count falls
        // as soon as a daughter does.
        List<AMonster> FindDaughters() => arena.Game.FindAll<AMonster>().FindAll(monster => monster != queen && monster.GetHp() > 0 && monster.IsActive());
        arena.Game.RunUntil(() => FindDaughters().Count == 2, 8);
        arena.Game.Step(2);
        FindDaughters()[0].Hit(new HitInfo { Damage = Health });
        // Long enough for a replacement to show up. The count has to stay at 1 here, and only when
        // the second daughter has fallen too may the queen lose her guard and later get a new one.
        arena.Game.Step(15);
        Assert.That(FindDaughters(), Has.Count.EqualTo(1));
        FindDaughters()[0].Hit(new HitInfo { Damage = Health });
        arena.Game.Step(6);
        Assert.That(queen.IsGuarded, Is.False);
        arena.Game.RunUntil(() => queen.IsGuarded, 30);
    }

    [TestCase(1.3f, ExpectedResult = false)]
    [TestCase(3.5f, ExpectedResult = true)]
    [TestCase(5, ExpectedResult = true)]
    [TestCase(9, ExpectedResult = true, Description = "from where some guns reach it")]
    public bool Only_beside_the_Melting_Pot_it_does_not_burn(float distance)
    {
        PutHero(new Vector3(4 - distance, 0, 0));
        var pot = Meet(MeltingPot, new Vector3(4, 0, 0));
        // Measured again from where the pot really stands now, since the first placing used only
        // the planned spot.
        PutHero(pot.Transform.Position - new Vector3(distance, 0, 0));
        // The burning is tested while the pot is open, so the scene runs from its opening to its
        // closing. Harm from before the opening would count as well, because health is compared
        // with the full value.
        arena.Game.RunUntil(() => pot.IsOpen, 5);
        return IsHurtUntil(() => !pot.IsOpen);
    }

    [TestCase(1.3f, ExpectedResult = true)]
    [TestCase(3.5f, ExpectedResult = false)]
    public bool The_next_time_it_burns_only_there(float distance)
    {
        var pot = Meet(MeltingPot, new Vector3(4, 0, 0));
        Await(pot, slot: 0);
        // Without this wait the second Await would be satisfied by the attack that is still
        // firing, and the test would look at the first burning again.
        arena.Game.RunUntil(() => pot.State != MonsterState.Fire, 5);
        Await(pot, slot: 0);
        PutHero(pot.GetGroundPosition() - new Vector3(distance, 0, 0));
        arena.Game.RunUntil(() => pot.IsOpen, 5);
        return IsHurtUntil(() => !pot.IsOpen);
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool The_steam_of_an_angry_Melting_Pot_never_catches_up_with_whoever_walks_on(bool walks)
    {
        const float Radius = 2.5f;
        var pot = Meet(MeltingPot, new Vector3(4, 0, 0));
        pot.Hit(new HitInfo { Damage = pot.GetHpMax() / 2 });
        Await(pot, slot: 2);
        // Read once the steam has begun. Whoever stands still keeps this direction, while the
        // walker gets the pot's current direction at each check, both at the same distance.
        var way = pot.GetDirection();
        return IsHurtUntil(() =>
        {
            way = walks ? pot.GetDirection() : way;
            PutHero(pot.GetCenterPosition() + (Radius * way));
            return pot.IsOpen;
        });
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool Between_the_candles_of_Emperor_Tiers_there_is_a_gap_half_a_step_aside(bool steps)
    {
        var emperor = Meet(EmperorTiers, new Vector3(4, 0, 0));
        // Zero means that no candle has been seen yet. The first active one sets it to the game
        // time, from which the rings are counted.
        var first = 0.0;
        return IsHurtUntil(() =>
        {
            // The gaps of one ring are where the next ring has candles. So the hero has to step aside and back, once for each ring.
            var now = arena.Game.Runtime.Clock.GameTime;
            if (first == 0 && arena.Game.FindAll<AProjectile>().Exists(candle => candle.IsActive()))
                first = now;
            // Rounding puts each change of side midway between two multiples of 0.9 seconds. At
            // 0.4 the quotient rounds to 0 and he stands straight ahead; at 1.0 it is 1.1, rounds
            // to 1 and he is aside; at 1.8 it is 2 and he is back.
            var isAside = steps && first > 0 && Math.Round((now - first) / 0.9) % 2 != 0;
            PutHero(emperor.GetCenterPosition() + (4 * emperor.GetDirection().Turned(isAside ? 11.25f : 0)));
            // The check on first keeps the scene from ending before any candle has flown, when the
            // clock alone might already be past 4.9.
            return first > 0 && now > first + 4.9;
        });
    }

    [Test]
    public void Emperor_Tiers_leaves_his_place_for_somebody_who_hides()
    {
        var king = Meet(EmperorTiers, new Vector3(4, 0, 0));
        arena.Hero.NoDamage = true;
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(1.5f, 0), new Vector2(0.5f, 2));
        PutHero(new Vector3(0, 0, 0));
        for (var attacks = 0; attacks < 3; attacks++)
        {
            // One pass sees one attack begin, by firing or by opening, and then end when he does
            // neither. Three passes show that he goes on attacking although the wall hides the
            // hero.
            arena.Game.RunUntil(() => king.IsOpen || king.State == MonsterState.Fire, 12);
            arena.Game.RunUntil(() => !king.IsOpen && king.State != MonsterState.Fire, 12);
        }
    }

    [Test]
    public void Baron_Rind_comes_three_times_and_stops_at_whatever_stands_between()
    {
        var baron = Meet(BaronRind, new Vector3(5, 0, 0));
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(0.5f, 0), new Vector2(1, 3));
        PutHero(new Vector3(-1, 0.5f, 0));
        // The mark starts at 99 so that the last assertion fails if no line was ever seen.
        var (legs, wasMoving, mark) = (0, false, 99f);
        var isHurt = IsHurtUntil(() =>
        {
            // Counts the moments when he starts to move, not the steps he spends moving, so a long
            // run is still one leg.
            legs += baron.IsMoving() && !wasMoving ? 1 : 0;
            wasMoving = baron.IsMoving();
            // Keeps the last size seen, because the line may be gone by the time he is open.
            mark = arena.Game.Find<AAimLine>()?.Size ?? mark;
            return baron.IsOpen;
        });
        Assert.That((isHurt, legs, baron.Transform.Position.X > 0), Is.EqualTo((false, 3, true)));
        Assert.That(mark, Is.LessThan(baron.Transform.Position.X), "his mark ends there, too");
    }

    [TestCase(2, ExpectedResult = false)]
    [TestCase(0, ExpectedResult = true)]
    public bool The_cheese_that_Baron_Rind_lets_fall_misses_whoever_keeps_going(float speed)
    {
        var baron = Meet(BaronRind, new Vector3(5, 0, 0));
        Await(baron, slot: 1);
        var (place, begin) = (new Vector3(-4, -4, 0), arena.Game.Runtime.Clock.GameTime);
        return IsHurtUntil(() =>
        {
            var seconds = arena.Game.Runtime.Clock.GameTime - begin;
            // The place follows from the time since he began to fire. At speed 2 the hero goes
            // from y -4 to y 4 in the 4 seconds; at speed 0 he stays where he is.
            PutHero(place + new Vector3(0, speed * (float)seconds, 0));
            return seconds > 4;
        });
    }

    [Test]
    public void Whoever_leans_on_a_rock_warns_as_far_as_he_will_come()
    {
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, Vector2.Zero, new Vector2(2, 2));
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(-5, 0), new Vector2(1, 4));
        var mark = arena.Hero.Take<AAimLine>("Aim/Line/9/2.4")!;
        // The start lies inside the first rock, which reaches from -1 to 1, and the target at -3
        // is short of the second, whose near side is at -4.5. From -0.5 to there is 4, so the mark
        // ignores the rock it starts in and runs on past its target.
        mark.SetPoints(new Vector3(-0.5f, 0, 0), new Vector3(-3, 0, 0));
        Assert.That(mark.Size, Is.EqualTo(4).Within(0.1));
    }

    [Test]
    public void What_the_Melting_Pot_throws_comes_down_on_all_sides_but_not_at_his_feet()
    {
        // Placed without Meet, as the test fires the weapon itself and needs no attack of the
        // pot's own.
        var pot = arena.PlaceReadyMonster(MeltingPot, Vector3.Zero);
        pot.GetWeapon(0)!.Shoot(pot.GetCenterPosition(), arena.Hero.GetAimPoint());
        arena.Game.Step();
        var places = arena.Game.FindAll<AAim>().Where(mark => mark.Shape == AimShape.Circle).Select(mark => mark.Transform.Position - pot.GetGroundPosition()).ToList();
        // Each quarter round the pot needs at least one mark, and more are allowed. This also
        // rules out an empty list, which the next assertion would accept.
        Assert.That(places.Select(place => (place.X > 0, place.Y > 0)), Is.SupersetOf(new[] { (true, true), (true, false), (false, true), (false, false) }));
        Assert.That(places.Select(place => place.Length()), Is.All.GreaterThan(2));
    }

    [TestCase(true, ExpectedResult = 3.5)]
    [TestCase(false, ExpectedResult = 1)]
    public double The_Queen_of_Syrup_sticks_in_her_own_puddle(bool hasPuddle)
    {
        var queen = Meet(QueenOfSyrup, new Vector3(4, 0, 0));
        arena.Game.RunUntil(() => arena.Game.FindAll<AAreaDamage>().Exists(puddle => puddle.IsActive()), 5);
        var puddle = arena.Game.FindAll<AAreaDamage>().First(puddle => puddle.IsActive());
        PutHero(puddle.Transform.Position + new Vector3(0, hasPuddle ? 0 : 4, 0));
        arena.Game.RunUntil(() => queen.GetCurrentSlot() == 1 && queen.IsOpen, 30);
        var landed = arena.Game.Runtime.Clock.GameTime;
        arena.Game.RunUntil(() => !queen.IsOpen, 5);
        // Rounds to half seconds, so that a few steps more or less do not matter: 3.4 doubled is
        // 6.8, which rounds to 7 and gives 3.5.
        return Math.Round(2 * (arena.Game.Runtime.Clock.GameTime - landed)) / 2;
    }

    [TestCase(1, ExpectedResult = false)]
    [TestCase(0, ExpectedResult = true)]
    [TestCase(-1, ExpectedResult = true, Description = "he turns round in the middle")]
    public bool Whoever_runs_a_lap_round_the_Sunny_Side_is_never_caught(int way)
    {
        const float Radius = 2, HeroSpeed = 2.6f;
        var egg = Meet(SunnySide, new Vector3(3, 0, 0));
        var (angle, begin) = (180f, arena.Game.Runtime.Clock.GameTime);
        return IsHurtUntil(() =>
        {
            var now = arena.Game.Runtime.Clock.GameTime;
            // Speed over radius is 1.3 radians a second, about 74 degrees, or 1.24 for each of 60
            // checks a second; a lap takes some 4.8 seconds. A way of -1 runs forward like 1 for
            // the first 3 seconds and then back, and 0 stands still.
            angle += (way < 0 && now > begin + 3 ? -1 : MathF.Abs(way)) * HeroSpeed / Radius * (180 / MathF.PI) / 60;
            PutHero(egg.GetCenterPosition() + (Radius * Vector3.UnitX.Turned(angle)));
            return egg.IsOpen;
        });
    }

    [TestCase(1.3f, ExpectedResult = false)]
    [TestCase(0, ExpectedResult = true)]
    public bool The_yolks_of_an_angry_Sunny_Side_miss_whoever_steps_aside_each_time(float speed)
    {
        const float Radius = 2.5f;
        var egg = Meet(SunnySide, new Vector3(3, 0, 0));
        egg.Hit(new HitInfo { Damage = egg.GetHpMax() / 2 });
        Await(egg, slot: 2);
        var begin = arena.Game.Runtime.Clock.GameTime;
        return IsHurtUntil(() =>
        {
            // An angle in radians, taken from the clock: at speed 1.3 it grows by 0.52 a second,
            // about 30 degrees. He starts at 180 degrees, on the side of the egg towards negative
            // x.
            var way = speed / Radius * (float)(arena.Game.Runtime.Clock.GameTime - begin);
            PutHero(egg.GetGroundPosition() + (Radius * Vector3.UnitX.Turned(180 + (way * (180 / MathF.PI)))));
            return egg.IsOpen;
        }, secondsMore: 1);
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool What_a_boss_has_thrown_hurts_nobody_once_he_is_beaten(bool isBeaten)
    {
        var pot = Meet(MeltingPot, new Vector3(4, 0, 0));
        // Something must be in the air before the pot falls, or there would be nothing left that
        // could hurt. The case in which he lives shows that it does.
        arena.Game.RunUntil(() => arena.Game.FindAll<AProjectile>().Exists(fire => fire.IsActive()), 5);
        if (isBeaten)
            pot.Hit(new HitInfo { Damage = Health });
        var thrown = arena.Game.Runtime.Clock.GameTime;
        return IsHurtUntil(() => arena.Game.Runtime.Clock.GameTime > thrown + 1.8);   // until all that lies on the floor would have hurt
    }

    [Test]
    public void Whom_the_Wax_King_has_called_falls_in_the_same_moment()
    {
        var king = Meet(WaxKing, new Vector3(4, 0, 0));
        king.Hit(new HitInfo { Damage = king.GetHpMax() / 2 });
        arena.Hero.NoDamage = true;
        List<AMonster> FindHelpers() => arena.Game.FindAll<AMonster>().FindAll(monster => monster != king && monster.IsFighting());
        arena.Game.RunUntil(() => FindHelpers().Count == 3, 30);
        king.Hit(new HitInfo { Damage = Health });
        // No step is run between the blow and this check, so the helpers have to fall within the
        // king's own Hit.
        Assert.That(FindHelpers(), Is.Empty);
    }

    [TestCase(1, ExpectedResult = 0.6f)]
    [TestCase(-1, ExpectedResult = 1)]
    public float The_hero_is_seen_through_a_boss_who_stands_before_him(float behind)
    {
        var king = Meet(WaxKing, new Vector3(4, 0, 0));
        for (var frame = 0; frame < 30; frame++)
        {
            // Set again before each step, so the hero keeps his place relative to the king even if
            // either moves. Thirty steps give the fading time to reach its final value, which is
            // compared exactly.
            arena.Hero.Transform.Position = king.Transform.Position + new Vector3(0, behind, 0);
            arena.Game.Step();
        }
        return king.Entity.GetInChildren<SeeThrough>()!.Look.Alpha;
    }

    [Test]
    public void The_music_of_two_bosses_ends_with_the_second()
    {
        var music = SoundKit.BuildManager();
        arena.Game.Framework.SetService(music);
        arena.Game.Runtime.Scenes.Persistent.Add(music.Entity);
        // Both bosses stand before either is hit, so the first death leaves one alive and the
        // music has a reason to go on.
        var bosses = new[] { arena.PlaceReadyMonster(WaxKing, new Vector3(4, 0, 0)), arena.PlaceReadyMonster(BaronMole, new Vector3(-4, 0, 0)) };
        // Select is lazy: the blows and the waiting happen while the assertion reads the results,
        // first boss first. Reading them a second time would strike both again.
        var played = bosses.Select(boss =>
        {
            boss.Hit(new HitInfo { Damage = Health });
            arena.Game.Step(1.5);
            return music.boss.IsPlaying;
        });
        Assert.That(played, Is.EqualTo(new[] { true, false }));
    }

    /// <summary>
    /// Health is filled after the boss is placed and before the wait, so harm counts from here on.
    /// The boss needs a model, as its Attack state ends the wait.
    /// </summary>
    private AMonster Meet(int id, Vector3 place)
    {
        var boss = arena.PlaceReadyMonster(id, place);
        arena.Hero.SetHealth(Health, Health, 0);
        arena.Hero.NoDamage = false;
        arena.Game.RunUntil(() => boss.Model!.IsInState("Attack"), 10);
        return boss;
    }

    // Waits until the boss fires with this weapon. Nothing hurts the hero until then.
    private void Await(AMonster boss, int slot)
    {
        arena.Hero.NoDamage = true;
        arena.Game.RunUntil(() => boss.GetCurrentSlot() == slot && boss.State == MonsterState.Fire, 90);
        arena.Hero.NoDamage = false;
    }

    // Puts the middle of the hero's body at this place.
    private void PutHero(Vector3 place) => arena.Hero.Transform.Position += place - arena.Hero.GetCenterPosition();

    /// <summary>
    /// Relies on Meet having set the hero's health to the full value; otherwise the comparison
    /// means nothing. Any loss since then counts, even one from before this call.
    /// </summary>
    private bool IsHurtUntil(Func<bool> isOver, double secondsMore = 0)
    {
        arena.Game.RunUntil(isOver, 15);
        arena.Game.Step(secondsMore);
        return arena.Hero.GetHp() < Health;
    }
}
