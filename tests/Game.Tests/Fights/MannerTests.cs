/*
 * Runs simulated fights to check the behaviour that sets single kinds of monster apart: bursting,
 * ramming, hiding, calling others, healing, attacking in step. Each test builds its own Arena,
 * which is disposed when the test ends, so the tests share nothing but the constant ids. A test
 * places monsters, lets time pass with Step for a fixed span or RunUntil for a condition with a
 * limit, and then reads health, position or state. Several tests end in RunUntil without an
 * assertion, so there the awaited condition is itself what is tested. A hit of 1000000 stands for
 * a kill, while a hit of 1 only probes whether damage gets through.
 */
using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;

namespace Game.Tests.Fights;

/// <summary>Tests the habits that make monsters different from each other.</summary>
public sealed class MannerTests
{
    /// <summary>
    /// These have to be constants because the TestCase attributes below take them as arguments, and
    /// C# allows only compile-time values there.
    /// </summary>
    private const int Skeleton = 101, Ghost = 103, Coffin = 106, Flea = 107, Sock = 108, Nurse = 109, Riser = 110, Bat = 204, Keg = 205, Troll = 206, Puffball = 305, Trap = 403, Moth = 405, Snowman = 501, Crab = 505, Penguin = 502;

    /// <summary>
    /// The second argument is the time between the killing hit and the check. The puffball gets 3.5
    /// and the keg only 0.5, so the victim's health is read later for the puffball.
    /// </summary>
    [TestCase(Keg, 0.5)]
    [TestCase(Puffball, 3.5)]
    public void What_bursts_when_it_is_shot_takes_its_friends_along(int id, double seconds)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var bomb = arena.PlaceReadyMonster(id, new Vector3(6, 0, 0));
        var (near, far) = (arena.PlaceMonster(101, new Vector3(6.5f, 0.4f, 0)), arena.PlaceMonster(101, new Vector3(6, 4, 0)));
        // Time passes before the two neighbours are set to their final places, which are measured
        // from where the bomb is now: one 0.4 away, the other 4. Measuring from the spawn points
        // instead would let any movement during this step spoil the distances.
        arena.Game.Step(1);
        (near.Transform.Position, far.Transform.Position) = (bomb.Transform.Position + new Vector3(0.4f, 0, 0), bomb.Transform.Position + new Vector3(0, 4, 0));
        bomb.Hit(new HitInfo { Damage = 1000000 });
        arena.Game.Step(seconds);
        Assert.That(near.GetHp(), Is.LessThan(near.GetHpMax()));
        Assert.That(far.GetHp(), Is.EqualTo(far.GetHpMax()));
    }

    [Test]
    public void The_fire_of_a_moth_that_is_gone_still_burns()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var moth = arena.PlaceReadyMonster(Moth, new Vector3(6, 0, 0));
        // The place is read before the kill, because the hero is later put exactly where the moth
        // stood.
        var place = moth.Transform.Position;
        moth.Hit(new HitInfo { Damage = 1000000 });
        arena.Game.Step(0.5);
        // Full health here shows that nothing has hurt the hero at his own place, so the loss
        // measured after the move comes from standing where the moth was.
        Assert.That(arena.Hero.GetHp(), Is.EqualTo(arena.Hero.GetHpMax()));
        arena.Hero.Transform.Position = place;
        arena.Game.Step(1.1);
        Assert.That(arena.Hero.GetHp(), Is.LessThan(arena.Hero.GetHpMax()));
    }

    [Test]
    public void Who_is_hurt_by_a_keg_that_he_has_shot_knows_by_what()
    {
        using var arena = new Arena();
        var keg = arena.PlaceReadyMonster(Keg, new Vector3(3, 0, 0));
        arena.Hero.NoDamage = false;
        keg.Transform.Position = arena.Hero.Transform.Position + Vector3.UnitX;
        keg.Hit(new HitInfo { Damage = 1000000 });
        arena.Game.RunUntil(() => arena.Hero.HurtBy > 0, 2);
        // HurtBy holds the id of a weapon, not of a monster, so the owner has to be looked up in
        // the tables before it can be compared with the keg's id.
        Assert.That(DataBase.Current.Tables.FindWeaponOwner(arena.Hero.HurtBy).Id, Is.EqualTo(Keg));
    }

    [Test]
    public void One_keg_sets_off_the_next()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var kegs = Enumerable.Range(0, 4).Select(i => arena.PlaceMonster(Keg, new Vector3(5 + i, 3, 0))).ToList();
        arena.Game.Step(1.2);
        for (var i = 0; i < kegs.Count; i++)
            kegs[i].Transform.Position = new Vector3(5 + i, 3, 0);   // puts them back, because they have begun to wander
        // Only the first keg is hit. They stand at x = 5, 6, 7 and 8, so each burst has to reach
        // one unit to carry on to the last within 1.5.
        kegs[0].Hit(new HitInfo { Damage = 1000000 });
        arena.Game.Step(1.5);
        Assert.That(kegs.Select(keg => keg.IsActive()), Is.All.False);
    }

    [TestCase(1)]
    [TestCase(4)]
    public void A_ram_runs_over_the_hero_wherever_it_begins_and_far_beyond(float distance)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var troll = arena.PlaceReadyMonster(Troll, new Vector3(distance, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 6);
        arena.Game.Step(2);
        // Ending below -4 means a run of more than 5 units from the start at 1 and more than 8
        // from the start at 4, so a ram that stopped at its victim would fail.
        Assert.That(troll.Transform.Position.X, Is.LessThan(-4));
    }

    [Test]
    public void A_trap_is_a_thing_on_the_floor_until_the_hero_is_within_two()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var trap = arena.PlaceReadyMonster(Trap, new Vector3(3, 0, 0));
        arena.Game.Step(3);
        // Both values are compared at once: the trap can't be targeted and still has its starting
        // x of 3, so it has not crept along that axis.
        Assert.That((trap.IsTargetable(), trap.Transform.Position.X), Is.EqualTo((false, 3)));
        // The trap stands at 3, so the hero is now 1.8 away, just inside the two units that wake
        // it.
        arena.Hero.Transform.Position = new Vector3(1.2f, 0, 0);
        arena.Game.RunUntil(() => trap.IsTargetable() && arena.Hero.GetHp() < arena.Hero.GetHpMax(), 6);
    }

    [Test]
    public void A_snowball_throws_the_hero_back()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.PlaceReadyMonster(Snowman, new Vector3(4, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 15);
        // Health drops at the moment of the hit, so the push needs this extra time before the
        // position is read.
        arena.Game.Step(0.5);
        Assert.That(arena.Hero.Transform.Position.X, Is.LessThan(-0.5f));
    }

    [Test]
    public void Nobody_can_hurt_a_crab_that_is_at_home()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var crab = arena.PlaceReadyMonster(Crab, new Vector3(1.2f, 0, 0));
        arena.Game.RunUntil(() => !crab.IsTargetable(), 10);
        crab.Hit(new HitInfo { Damage = 1 });
        Assert.That(crab.GetHp(), Is.EqualTo(crab.GetHpMax()));
        arena.Game.RunUntil(() => crab.IsTargetable(), 3);
        crab.Hit(new HitInfo { Damage = 1 });
        // The same hit of 1 that did nothing before must now wound. Without this second half, a
        // crab that could never be hurt would pass too.
        Assert.That(crab.GetHp(), Is.LessThan(crab.GetHpMax()));
    }

    [Test]
    public void A_ghost_comes_through_the_wall()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        // The wall crosses the line between the ghost at x = 4 and the hero, and is 12 long, so
        // that walking around it is no short way.
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(2, 0), new Vector2(0.4f, 12));
        arena.PlaceReadyMonster(Ghost, new Vector3(4, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 12);
    }

    [TestCase(Bat, 2)]
    [TestCase(Penguin, 0)]
    public void Some_do_not_stay_where_they_attacked(int id, float distance)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var monster = arena.PlaceReadyMonster(id, new Vector3(3, 1, 0));
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 15);
        var place = monster.Transform.Position;
        // Both conditions must hold at the same moment. For the penguin the distance is 0, so in
        // practice only its move of more than 1 counts; the bat must also be more than 2 from the
        // hero.
        arena.Game.RunUntil(
            () => Vector3.Distance(monster.Transform.Position, place) > 1
                && Vector3.Distance(monster.Transform.Position, arena.Hero.Transform.Position) > distance,
            5);
    }

    [Test]
    public void A_caller_never_runs_out_of_friends()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var coffin = arena.PlaceReadyMonster(Coffin, new Vector3(6, 0, 0));
        for (var second = 0; second < 90; second++)
        {
            KillFriends();
            arena.Hero.NoDamage = true;
            arena.Game.Step(1);
        }
        // Nobody is killed during this span, so those who are called can add up. The next test
        // waits for a group of exactly three, so more than three means that a further call came
        // while earlier friends still stood.
        arena.Game.Step(25);
        Assert.That(arena.Game.FindAll<AMonster>().Count(monster => monster != coffin && monster.IsFighting()), Is.GreaterThan(3), "and does not wait for those who live");

        // ToList fixes the set of victims before the first hit lands, so the hits can't disturb
        // the search that finds them.
        void KillFriends() => arena.Game.FindAll<AMonster>().Where(monster => monster != coffin).ToList().ForEach(monster => monster.Hit(new HitInfo { Damage = 1000000 }));
    }

    [Test]
    public void Those_who_were_called_fall_with_their_caller()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.NoDamage = true;
        var coffin = arena.PlaceReadyMonster(Coffin, new Vector3(6, 0, 0));
        arena.Game.RunUntil(() => CountSkeletons() == 3, 20);
        coffin.Hit(new HitInfo { Damage = 1000000 });
        arena.Game.Step(3);
        Assert.That(CountSkeletons(), Is.Zero);

        int CountSkeletons() => arena.Game.FindAll<AMonster>().Count(monster => monster != coffin && monster.IsFighting());
    }

    [Test]
    public void A_keg_that_has_burst_does_not_fall_once_more_with_its_caller()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: 36);
        // The large health lets the hero outlast the bursting kegs while the test waits for them.
        arena.Hero.SetHealth(1000000, 1000000, 0);
        var emperor = arena.PlaceReadyMonster(1191, new Vector3(6, 0, 0));
        // The weapon is fired directly, so the test does not depend on when the emperor would
        // choose it.
        emperor.GetWeapon(2)!.Shoot(default, default);
        arena.Game.Step(2);
        var kegs = arena.Game.FindAll<AMonster>().Where(monster => monster != emperor).ToList();
        arena.Game.RunUntil(() => !kegs.Exists(keg => keg.IsActive()), 15);
        emperor.Hit(new HitInfo { Damage = 1000000 });
        // Kegs that burst by themselves keep some health, and the emperor's death must not take
        // it. Asking for exactly two also makes the test fail if no kegs were called at all.
        Assert.That(kegs.Select(keg => keg.GetHp()), Has.Exactly(2).GreaterThan(0));
    }

    [TestCase(1503, 55, ExpectedResult = true)]
    [TestCase(503, 25, ExpectedResult = false, Description = "its relative in the first world attacks when it likes")]
    public bool When_one_of_a_pack_attacks_all_do(int id, int dungeon)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: dungeon);
        arena.Hero.NoDamage = true;
        var pack = new[] { -1, 0, 1 }.Select(place => arena.PlaceReadyMonster(id, new Vector3(3, place, 0))).ToList();   // placed one after another, so that they do not all begin in the same frame
        var (attacks, together) = (0, 0);
        for (var i = 0; i < 8; i++)
        {
            arena.Game.RunUntil(() => pack.Exists(IsThreatening), 20);
            arena.Game.Step(0.2);
            (attacks, together) = (attacks + 1, together + (pack.TrueForAll(IsThreatening) ? 1 : 0));
            // Waiting until nobody attacks closes the round, so that one long attack is not
            // counted twice.
            arena.Game.RunUntil(() => !pack.Exists(IsThreatening), 20);
        }
        // With 8 rounds the integer division gives 4, so the pack must have attacked together at
        // least 5 times to count as acting as one.
        return together > attacks / 2;

        static bool IsThreatening(AMonster one) => one.Model!.IsInState("Attack");
    }

    [TestCase(Flea, 0f, true)]
    [TestCase(Flea, 2f, false)]
    [TestCase(Riser, 0f, true)]
    [TestCase(Riser, 2f, false)]
    public void Whoever_leaves_the_mark_is_spared_by_what_comes_down_or_up_there(int id, float walk, bool isHit)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var monster = arena.PlaceReadyMonster(id, new Vector3(3, 0, 0));
        // Waits until the mark is visible and its gauge is past 0.4 but not yet full, so the hero
        // moves while the warning is still running. A missing weapon or mark simply counts as not
        // yet.
        arena.Game.RunUntil(() => monster.GetCurrentWeapon()?.GetAim() is { Entity.ActiveInHierarchy: true } mark && mark.GetGauge() is > 0.4f and < 1, 8);
        arena.Hero.Transform.Position += new Vector3(0, walk, 0);
        arena.Game.Step(id == Flea ? 0.8 : 0.3);
        // The hero walks a second time, so with a walk of 2 he ends 4 units from his start. With a
        // walk of 0 both moves do nothing and he must be hit.
        arena.Hero.Transform.Position += new Vector3(0, walk, 0);
        arena.Game.RunUntil(() => monster.Model!.IsInState("Rest"), 4);
        Assert.That(arena.Hero.GetHp() < arena.Hero.GetHpMax(), Is.EqualTo(isHit));
    }

    [TestCase(Flea)]
    [TestCase(Riser)]
    public void A_row_of_crates_stops_nobody_who_comes_over_or_under_it(int id)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var crates = arena.Game.Place(new ABone()).Entity;
        crates.Transform.Position = new Vector3(1.8f, 0, 0);
        crates.Layer = CollisionLayers.Object;
        crates.Add(new BoxCollider { Size = new Vector2(0.6f, 12) });
        // The monster starts at x = 3, beyond the crates at 1.8, so it can't reach the hero in a
        // straight line on the floor.
        var monster = arena.PlaceReadyMonster(id, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 12);
        Assert.That(monster.Entity.Layer, Is.EqualTo(CollisionLayers.Monster));
    }

    [Test]
    public void Nobody_reaches_a_riser_below_the_floor()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var riser = arena.PlaceReadyMonster(Riser, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => !riser.IsTargetable(), 8);
        riser.Hit(new HitInfo { Damage = 1 });
        Assert.That(riser.GetHp(), Is.EqualTo(riser.GetHpMax()));
        arena.Game.RunUntil(() => riser.IsTargetable(), 4);
    }

    [Test]
    public void Two_socks_take_the_hero_into_the_middle_and_throw_through_him()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var (one, other) = (arena.PlaceMonster(Sock, new Vector3(3, 1, 0)), arena.PlaceMonster(Sock, new Vector3(3, -1, 0)));
        arena.Game.RunUntil(() => Throws(one, other) || Throws(other, one), 15);
        arena.Game.RunUntil(() => arena.Hero.GetHp() < arena.Hero.GetHpMax(), 3);

        static bool Throws(AMonster from, AMonster to) =>
            from.State == MonsterState.Fire && Vector3.Distance(from.GetCurrentWeapon()!.GetAimPoint(), to.GetCenterPosition()) < 1;
    }

    [Test]
    public void A_nurse_heals_her_friends_and_the_hero_if_he_stands_in_the_circle()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.PlaceMonster(Nurse, new Vector3(5, 0, 0));
        var patient = arena.PlaceReadyMonster(Skeleton, new Vector3(4, 0, 0));
        arena.Hero.Hit(new HitInfo { Damage = 0.5f * arena.Hero.GetHpMax() });
        patient.Hit(new HitInfo { Damage = 0.7f * patient.GetHpMax() });
        // Health is noted after both wounds, so any later rise can only be healing.
        var (wounded, hero) = (patient.GetHp(), arena.Hero.GetHp());
        // The condition also acts: each time it is evaluated it protects the hero and moves him
        // onto the patient, so he stands in the circle whenever the healing comes.
        arena.Game.RunUntil(() =>
        {
            arena.Hero.NoDamage = true;
            arena.Hero.Transform.Position = patient.Transform.Position;
            return patient.GetHp() > wounded;
        }, 15);
        Assert.That(arena.Hero.GetHp(), Is.GreaterThan(hero));
    }

    [Test]
    public void Nurses_with_nobody_to_hide_behind_stay_within_reach()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var nurses = new[] { -1, 1 }.Select(side => arena.PlaceMonster(Nurse, new Vector3(3, side, 0))).ToList();
        arena.Game.Step(15);
        Assert.That(nurses.Select(nurse => Vector3.Distance(nurse.Transform.Position, arena.Hero.Transform.Position)), Is.All.LessThan(6));
    }
}
