/*
 * Plays short fights in a simulated arena and checks how monsters move, choose targets, get hurt
 * and die. A test builds its own world in a using declaration, puts the hero and a monster in
 * place, lets game time pass with Step, RunFrame or RunUntil, and then reads state, health or
 * position. PlaceReadyMonster gives a monster that can be judged at once, while PlaceMonster
 * leaves its start to be played out. Where a test ends in RunUntil without an Assert, the
 * condition and its time limit are the check. Stage data and kill records are reached through
 * DataBase.Current, so they are read only after the arena exists.
 */
using System.Numerics;
using Engine.Navigation;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Projectiles;
using Game.Rooms;
using Game.Tests.Rooms;

namespace Game.Tests.Fights;

public sealed class MonsterTests
{
    [Test]
    public void It_strolls_until_the_hero_comes_near_and_then_finds_its_way_round_a_wall_to_him()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        // The wall covers x 2.8 to 3.2 and y -6 to 2. Hero and rat both stand at y = -3, so the
        // straight line between them is blocked.
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(3, -2), new Vector2(0.4f, 8));
        arena.Hero.Transform.Position = new Vector3(-6, -3, 0);
        var rat = arena.PlaceReadyMonster(202, new Vector3(6, -3, 0));
        Assert.That(rat.State, Is.EqualTo(MonsterState.Patrol), "twelve units are too far for it");
        // The gap shrinks from 12 to 6.5 units, which has to be enough for Chase although the wall
        // is still between them.
        arena.Hero.Transform.Position = new Vector3(-0.5f, -3, 0);
        arena.Game.RunUntil(() => rat.State == MonsterState.Chase, 1);
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 15);
    }

    [Test]
    public void It_takes_one_way_to_a_hero_whom_it_sees_only_now_and_then()
    {
        using var played = new PlayedRoom("crypts-bridge");
        var room = played.Mode.GetRoomRoot()!.Transform.Position;
        played.Hero.NoDamage = true;
        played.Hero.Transform.Position = room + new Vector3(0, 2.7f, 0);
        var hound = played.Game.Framework.Take<AMonster>("Monster/bone-hound")!;
        // SetUp is started but not awaited, because the frames it may need come only from RunUntil
        // below. The hound begins about 8.2 units from the hero (7 across, 4.2 up), so falling
        // below 6 needs real progress on its way.
        hound.SetUp(102, room + new Vector3(-7, -1.5f, 0)).Forget();
        played.Game.RunUntil(() => hound.DistanceTo(played.Hero) < 6, 5);   // the hound has to run round the pit, and a candle hides the hero
    }

    /// <summary>
    /// The wall covers x 1.25 to 1.75 and y -1.5 to 1.5. The bat thus starts 0.4 below its lower
    /// end and the boss exactly level with its upper end, where a body is most likely to catch on
    /// the corner.
    /// </summary>
    [TestCase(204, -1.9f, Description = "a bat is solid well above the place where it would stand")]
    [TestCase(291, 1.5f, Description = "a boss is as wide as two others")]
    public void Nobody_gets_caught_at_the_edge_of_a_wall(int id, float y)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(1.5f, 0), new Vector2(0.5f, 3));
        var monster = arena.PlaceReadyMonster(id, new Vector3(3, y, 0));
        var agent = monster.Entity.Get<NavigationAgent>()!;
        // At most 360 steps are played. The loop also ends when they are used up, so only the
        // Assert after it tells a monster that got past from one that is stuck.
        for (var i = 0; i < 60 * 6 && monster.Transform.Position.X > 0.8f; i++)
        {
            // Speed and goal are given again before each step, so that an order from the monster's
            // own behaviour cannot last and the walk depends on steering alone.
            monster.SetSpeed(2);
            agent.GoTo(new Vector2(-3, y));
            arena.Game.Step();
        }
        Assert.That(monster.Transform.Position.X, Is.LessThan(0.8f));
    }

    [TestCase(30)]
    [TestCase(60)]
    [TestCase(240)]
    public void A_burst_hurts_once_however_fast_the_display_is(int framesPerSec)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.PlaceMonster(201, new Vector3(3, 0, 0));
        // Frames of the tested length are run directly, since the length of a frame is what this
        // test varies. The loop ends with the first loss of health.
        while (arena.Hero.GetHp() >= arena.Hero.GetHpMax())
            arena.Game.Runtime.RunFrame(1.0 / framesPerSec);
        // The health after the first hit is the measure. One more second, made of framesPerSec
        // frames, must not lower it again.
        var left = arena.Hero.GetHp();
        for (var frame = 0; frame < framesPerSec; frame++)
            arena.Game.Runtime.RunFrame(1.0 / framesPerSec);
        Assert.That(arena.Hero.GetHp(), Is.EqualTo(left));
    }

    [TestCase(30)]
    [TestCase(60)]
    [TestCase(240)]
    public void What_takes_its_time_in_a_fight_takes_as_long_on_every_display(int framesPerSec)
    {
        // 0.07 is no whole number of frames at any tested rate: 2.1 frames at 30, 4.2 at 60 and
        // 16.8 at 240.
        const double Seconds = 0.07;
        using var game = new TestGame();
        var cooldown = new Cooldown();
        game.Runtime.RunFrame(1.0 / framesPerSec);
        cooldown.Start((float)Seconds);
        var begin = game.Runtime.Clock.GameTime;
        while (cooldown.IsRunning)
            game.Runtime.RunFrame(1.0 / framesPerSec);
        // The tolerance is half a frame plus a millisecond, so the cooldown has to end at the
        // nearest frame and not simply at the next one. At 30 frames a second two frames give
        // 0.067 and pass, while three give 0.1 and miss the limit of about 0.018.
        Assert.That(game.Runtime.Clock.GameTime - begin, Is.EqualTo(Seconds).Within((0.5 / framesPerSec) + 0.001));
    }

    [Test]
    public void It_comes_by_itself_when_nobody_goes_to_it()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.Transform.Position = new Vector3(-6, 0, 0);
        // They are 13 units apart, more than the 12 that leave the same monster in Patrol in the
        // first test. Nothing disturbs it, so Chase has to come from its own doing.
        var rat = arena.PlaceReadyMonster(202, new Vector3(7, 0, 0));
        arena.Game.RunUntil(() => rat.State == MonsterState.Chase, 20);
    }

    [Test]
    public void It_also_comes_to_a_hero_who_sits_in_his_helicopter()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.Transform.Position = new Vector3(-6, 0, 0);
        arena.Hero.Lock();
        var rat = arena.PlaceReadyMonster(202, new Vector3(4, 0, 0));
        // Distance is checked instead of state, so a rat that only turns to Chase without walking
        // would fail. It starts 10 units away.
        arena.Game.RunUntil(() => rat.DistanceTo(arena.Hero) < 6, 30);
    }

    [Test]
    public void It_goes_after_whoever_has_shot_at_it()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.Transform.Position = new Vector3(-6, 0, 0);
        var rat = arena.PlaceReadyMonster(202, new Vector3(7, 0, 0));
        Assert.That(rat.State, Is.EqualTo(MonsterState.Patrol));
        // Patrol was asserted just before at 13 units, so the change to Chase half a second later
        // is put down to this hit and its Attacker.
        rat.Hit(new HitInfo { Damage = 1, Attacker = arena.Hero });
        arena.Game.Step(0.5);
        Assert.That((rat.State, rat.GetTarget()), Is.EqualTo((MonsterState.Chase, arena.Hero)));
    }

    [Test]
    public void A_boss_loses_its_temper_at_half_its_health_and_then_uses_its_last_weapon()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var boss = arena.PlaceReadyMonster(291, new Vector3(4, 0, 0));
        var used = new HashSet<int>();
        // The first watch lasts until the clock passes 25 and must see slots 0 and 1 but not 2, in
        // whatever order they were used.
        Watch(() => arena.Game.Runtime.Clock.GameTime > 25);
        Assert.That(used, Is.EquivalentTo([0, 1]));
        // 55 percent of full health leaves 45, just below the half at which the boss changes.
        boss.Hit(new HitInfo { Damage = boss.GetHpMax() * 0.55f });
        arena.Game.Step(0.1);
        Assert.That(boss.Model!.IsInState("Enrage"), Is.True);
        Watch(() => used.Contains(2));

        // The condition given to RunUntil also does work at each poll: it refills the hero, who
        // would not last through so long a fight, and notes the slot in use while the boss fires.
        // The note is made before isEnough is asked, so a slot counts in the same poll in which it
        // is first seen.
        void Watch(Func<bool> isEnough) => arena.Game.RunUntil(
            () =>
            {
                arena.Hero.SetHealth(1000, 1000, 0);
                if (boss.State == MonsterState.Fire)
                    used.Add(boss.GetCurrentSlot());
                return isEnough();
            },
            60);
    }

    [Test]
    public void A_boss_that_is_enraged_and_killed_at_once_stays_dead()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var boss = arena.PlaceReadyMonster(191, new Vector3(4, 0, 0));
        // No step lies between the two hits, so the rage has had no frame to run when the deadly
        // hit arrives. Whatever it has begun must not bring the boss back.
        boss.Hit(new HitInfo { Damage = boss.GetHpMax() * 0.55f });
        boss.Hit(new HitInfo { Damage = boss.GetHpMax() });
        // Exists is asked first, because Entity may only be read while the boss is still there.
        arena.Game.RunUntil(() => !boss.Exists() || !boss.Entity.ActiveInHierarchy, 10);
    }

    [Test]
    public void A_monster_that_is_killed_before_it_is_ready_never_takes_up_its_weapon()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var rat = arena.PlaceMonster(202, new Vector3(4, 0, 0));
        // The rat has left Spawn but is not waited for any longer, so the hit falls between its
        // appearance and its readiness. The 0.6 afterwards gives a late start the time to hand it
        // a weapon wrongly.
        arena.Game.RunUntil(() => rat.State != MonsterState.Spawn, 5);
        rat.Hit(new HitInfo { Damage = 1e9f });
        arena.Game.Step(0.6);
        Assert.That((rat.State, rat.GetCurrentWeapon()), Is.EqualTo((MonsterState.Dead, (object?)null)));
    }

    [Test]
    public void Who_has_enough_flees_for_the_rest_of_its_life()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var rat = arena.PlaceReadyMonster(202, new Vector3(4, 0, 0));
        rat.IsRunningMonster = true;
        var way = 0f;
        for (var i = 0; i < 4; i++)   // the direction is chosen at random, so a single stroll may be very short
        {
            rat.Hit(new HitInfo { Damage = 1, Attacker = arena.Hero });
            var place = rat.Transform.Position;
            arena.Game.Step(3);
            // Four net distances are added up, so one short stroll does not decide the result.
            way += Vector3.Distance(rat.Transform.Position, place);
        }
        Assert.That(way, Is.GreaterThan(0.6f));
        // It is set down at x = 0.8 without a new hit. Five more units of time must leave it in
        // Running and the hero at full health.
        rat.Transform.Position = new Vector3(0.8f, 0, 0);
        arena.Game.Step(5);
        Assert.That((rat.State, arena.Hero.GetHp()), Is.EqualTo((MonsterState.Running, arena.Hero.GetHpMax())));
    }

    [Test]
    public void Monsters_are_stronger_on_the_hard_way_and_in_a_trial()
    {
        using var arena = new Arena();
        var row = DataBase.Current.Tables.FindStage(1);
        var (damage, health) = Scale();
        DataBase.Current.GetDungeon().GetStage().BuildStage(isHard: true);
        // The table holds thousandths, so a value of 1500 would mean a factor of 1.5.
        // GreaterThan(1) is needed as well, since a row of 1000 would match even if the hard way
        // changed nothing.
        Assert.That(Scale().Damage / damage, Is.EqualTo(row.HardDamageUp / 1000f).Within(0.001).And.GreaterThan(1));
        Assert.That(Scale().Health / health, Is.EqualTo(row.HardHealthUp / 1000f).Within(0.001).And.GreaterThan(1));

        DataBase.Current.StartRoguelikeRun();
        // Damage is measured again after the run has started, so the comparison shows the effect
        // of the two trials alone.
        damage = Scale().Damage;
        DataBase.Current.GetDungeon().GetRoguelike().SelectTrial(TrialType.STR);
        DataBase.Current.GetDungeon().GetRoguelike().SelectTrial(TrialType.DEX);
        Assert.That(Scale().Damage, Is.GreaterThan(damage));
        Assert.That(MonsterScaling.FindHaste(), Is.Positive);

        (float Damage, float Health) Scale()
        {
            // The scaling works on values passed by reference. Starting from the same 1 and 1000
            // each time makes two results comparable as a ratio.
            var (newDamage, newHealth) = (1f, 1000f);
            MonsterScaling.ApplyStageScaling(arena.Hero, ref newDamage, ref newHealth);
            return (newDamage, newHealth);
        }
    }

    [TestCase(1101, RecordType.MovingWeaponKillMonster, RecordType.KillMonsterGradeC)]
    [TestCase(2201, RecordType.FixedWeaponKillMonster, RecordType.KillMonsterAreaWeapon, RecordType.KillMonsterGradeC)]
    [TestCase(3001, RecordType.ThrowingWeaponKillMonster)]
    public void A_kill_is_counted_once_for_its_weapon(int weapon, params RecordType[] counted)
    {
        using var arena = new Arena(movingWeapon: 1101, fixedWeapon: 2201, throwWeapon: 3001);
        var records = DataBase.Current.GetRecord();
        // ToList is needed because the query is lazy. Without it the old counts would be read only
        // after the kill and would already contain it.
        var before = counted.Select(type => records.GetRecord(type, 0)).ToList();
        var monster = arena.PlaceReadyMonster(101, new Vector3(3, 0, 0));
        var killer = Enumerable.Range(0, 3).Select(arena.Hero.GetWeapon).Single(one => one!.GetId() == weapon);
        monster.Hit(new HitInfo { Damage = 1000000, Weapon = killer });
        // The second hit strikes a monster that is already dead and must not raise the counts
        // again.
        monster.Hit(new HitInfo { Damage = 1000000, Weapon = killer });
        Assert.That(counted.Select(type => records.GetRecord(type, 0)), Is.EqualTo(before.Select(count => count + 1)));
    }

    [TestCase(2, 0)]
    [TestCase(0.7f, Arena.HalfHeight - 1, Description = "the hero stands at that wall, which leaves no room before him")]
    public void Who_was_thrown_into_a_wall_comes_out_again(float depth, float heroAt)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.Transform.Position = new Vector3(0, heroAt, 0);
        var rat = arena.PlaceReadyMonster(202, new Vector3(4, 0, 0));
        // The rat is made ready inside the arena and only then moved beyond the upper wall, by 2
        // or 0.7 units. It can hurt the hero only after finding its way back.
        rat.Transform.Position = new Vector3(0, Arena.HalfHeight + depth, 0);
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 15);
    }

    [Test]
    public void Who_tunnels_below_a_wall_comes_no_faster()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        // The wall covers x 0.5 to 3.5, between the riser at 4.5 and the hero's side. The Ghost
        // layer marks the time in which it tunnels.
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(2, 0), new Vector2(3, 8));
        var riser = arena.PlaceReadyMonster(110, new Vector3(4.5f, 0, 0));
        arena.Game.RunUntil(() => riser.Entity.Layer == CollisionLayers.Ghost, 10);
        while (riser.Entity.Layer == CollisionLayers.Ghost)
        {
            var place = riser.Transform.Position;
            arena.Game.Step();
            // Each step is measured alone, so a jump to the goal fails at once. With less than 0.1
            // a step, the 2.5 units from 4.5 to 2 take more than 25 steps.
            Assert.That(Vector3.Distance(riser.Transform.Position, place), Is.LessThan(0.1f));
        }
        Assert.That(riser.Transform.Position.X, Is.LessThan(2));
    }

    [Test]
    public void A_shield_stops_shots_until_the_hero_has_run_round_it_or_its_bearer_has_struck()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var guard = arena.PlaceReadyMonster(404, new Vector3(-4, 0, 0));   // a monster whose shield turns slowly
        // Health is raised so far that the test shots and their damage cannot end the guard's life
        // before the last check.
        guard.SetHealth(1e6f, 1e6f, 0);
        arena.Game.RunUntil(() => guard.State == MonsterState.Chase, 5);
        arena.Game.Step(2);
        Assert.That(IsHitFrom(-1), Is.False);
        Assert.That(IsHitFrom(1), Is.True);
        arena.Game.RunUntil(() => guard.IsOpen, 20);
        Assert.That(IsHitFrom(-1), Is.True);
        arena.Game.RunUntil(() => !guard.IsOpen, 5);
        arena.Game.Step(0.1);
        Assert.That(IsHitFrom(-1), Is.False);

        // A side of -1 starts the ball 1.2 in front of the guard and sends it against its face; 1
        // starts it behind and sends it into the back. If the guard looks along +X, -1 means a
        // start at +1.2 and a flight along -X. Each call lets 0.3 of game time pass, so the next
        // one meets a later moment of the fight.
        bool IsHitFrom(float side)
        {
            var (hp, center) = (guard.GetHp(), guard.GetCenterPosition());
            var ball = arena.Game.Framework.Take<AProjectile>("Damage/bow")!;
            ball.Launch(arena.Hero.GetThrowWeapon(), center + (guard.GetDirection() * -side * 1.2f), guard.GetDirection() * side);
            arena.Game.Step(0.3);
            return guard.GetHp() < hp;
        }
    }
}
