using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;
using Game.Tests.Pools;

namespace Game.Tests.Fights;

public sealed class ArsenalTests
{
    private const int Dummy = 604;
    private const int FirstOfSecondWorld = 31;

    [Test]
    public void Every_gun_of_the_hero_hurts_who_stands_before_him_and_who_stands_far_off()
    {
        using var arena = new Arena();
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(2, 0, 0));
        var failures = new List<string>();
        foreach (var row in arena.Game.Framework.GetTableStore().GetRows<RowWeaponNew>().Where(row => row.Id < 5000 && row.Category != WeaponCategory.Throw))
        {
            arena.Game.Run(arena.Mode.ChangeFixedWeapon(row.Id, 0));
            foreach (var distance in new[] { 0.4f, 0.8f * row.Range })
            {
                dummy.SetHealth(1000000, 1000000, 0);
                dummy.Transform.Position = arena.Hero.Transform.Position + new Vector3(distance, 0, 0);
                for (var i = 0; i < 60 && dummy.GetHp() == 1000000; i++)
                    arena.Game.Step(0.1);
                if (dummy.GetHp() == 1000000)
                    failures.Add($"{row.Path} at {distance}");
            }
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
        KeptObjectTests.CheckAll(arena.Game);
    }

    [Test]
    public void The_drill_goes_on_biting_on_a_slow_machine_too()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2407);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(1.5f, 0, 0));
        dummy.SetHealth(1000000, 1000000, 0);
        var bites = 0;
        for (var frame = 0; frame < 30 * 4; frame++)
        {
            var before = dummy.GetHp();
            arena.Game.Runtime.RunFrame(1 / 30.0);
            bites += dummy.GetHp() < before ? 1 : 0;
        }
        Assert.That(bites, Is.GreaterThan(5));
    }

    [Category("Slow")]
    [TestCase(WeaponCategory.Fixed)]
    [TestCase(WeaponCategory.Moving)]
    public void Every_gun_is_about_as_strong_as_its_table_says(WeaponCategory category)
    {
        const int Golem = 406;   // an elite monster, on which shots at the head do no more damage
        const float Seconds = 20;
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        arena.Hero.NoDamage = true;
        var golem = arena.PlaceReadyMonster(Golem, new Vector3(2, 0, 0));
        var failures = new List<string>();
        foreach (var row in WeaponNewQueries.GetWeaponsByCategory(arena.Game.Framework.GetTableStore(), category).Where(row => row.Id < 5000))
        {
            arena.Game.Run(category == WeaponCategory.Fixed ? arena.Mode.ChangeFixedWeapon(row.Id, 0) : arena.Mode.ChangeMovingWeapon(row.Id));
            arena.Hero.Transform.Position = Vector3.Zero;
            var damage = 0f;
            for (var i = 0; i < 20 * Seconds; i++)
            {
                golem.SetHealth(1000000, 1000000, 0);
                golem.Transform.Position = new Vector3(MathF.Max(1, row.Range * 0.6f), 0, 0);
                arena.Game.Step(0.05);
                damage += 1000000 - golem.GetHp();
            }
            var share = damage / Seconds / row.DPS;
            if (share is < 0.45f or > 2)
                failures.Add($"{row.Path}: {share:0.00} of {row.DPS}");
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
    }

    [Test]
    public void The_minigun_needs_a_moment_to_turn_at_full_speed()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2103);
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var magazine = arena.Hero.GetFixedWeapon()!.GetMagazine();
        arena.Game.RunUntil(() => magazine.IsNotFull(), 3);
        var (first, later) = (CountShots(), CountShots());
        Assert.That(later, Is.GreaterThan(first + 1));

        int CountShots()
        {
            var before = magazine.GetRounds();
            arena.Game.Step(1.2);
            return before - magazine.GetRounds();
        }
    }

    [TestCase(1104, 1)]
    [TestCase(1124, 2)]
    public void Some_rays_leave_a_pool_where_they_hit(int gun, float seconds)
    {
        using var arena = new Arena(movingWeapon: gun, fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => Pools() == 1, 3);
        arena.Hero.Lock();
        Assert.That(Vector3.Distance(arena.Game.FindAll<AAreaDamage>().First(pool => pool.IsActive()).Transform.Position, dummy.GetCenterPosition()), Is.LessThan(0.5));
        arena.Game.Step(seconds - 0.1);
        Assert.That(Pools(), Is.EqualTo(1));
        arena.Game.Step(0.2);
        Assert.That(Pools(), Is.Zero);

        int Pools() => arena.Game.FindAll<AAreaDamage>().Count(pool => pool.IsActive());
    }

    [Test]
    public void The_drill_takes_the_hero_along_until_the_player_wants_to_go_elsewhere()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2407);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var health = dummy.GetHp();
        arena.Game.RunUntil(() => dummy.GetHp() < health, 3);
        Assert.That(arena.Hero.Transform.Position.X, Is.GreaterThan(1.5));
        arena.Hero.Transform.Position = Vector3.Zero;
        arena.Game.RunUntil(() => arena.Hero.Transform.Position.X > 0.3f, 3);
        arena.Hero.SetMoveInput(-Vector3.UnitX);
        arena.Game.Step(0.1);
        Assert.That(arena.Hero.GetVelocity().X, Is.LessThan(0));
    }

    [Test]
    public void Every_grenade_hurts()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(4, 0, 0));
        var failures = new List<string>();
        foreach (var row in WeaponNewQueries.GetWeaponsByCategory(arena.Game.Framework.GetTableStore(), WeaponCategory.Throw))
        {
            arena.Game.Run(arena.Mode.ChangeThrowWeapon(row.Id, 1));
            dummy.SetHealth(1000000, 1000000, 0);
            arena.Hero.Throw();
            arena.Game.Step(3);
            if (dummy.GetHp() == 1000000)
                failures.Add(row.Path);
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
        KeptObjectTests.CheckAll(arena.Game);
    }

    [TestCase(1)]
    [TestCase(FirstOfSecondWorld)]
    public void Every_attack_of_a_boss_can_hurt(int dungeon)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: dungeon);
        var harmless = new List<string>();
        foreach (var row in FindMonsters(dungeon).Where(row => row.Type == MonsterType.Boss).DistinctBy(row => row.Path))
        {
            var boss = arena.PlaceReadyMonster(row.Id, new Vector3(3, 0, 0));
            var pattern = boss.Entity.Get<AMonsterPattern>()!;
            pattern.slot2Health = 1;
            for (var slot = 0; slot < 3; slot++)
            {
                if (boss.GetWeapon(slot) is AWeaponSummon)
                    continue;
                (pattern.slot0Count, pattern.slot1Count, pattern.slot2Count) = (slot == 0 ? 1 : 0, slot == 1 ? 1 : 0, slot == 2 ? 1 : 0);
                pattern.SetUp(boss);
                arena.Hero.SetHealth(1000000, 1000000, 0);   // enough health to survive the next seconds
                arena.Game.Step(4);   // until nothing is left of the attack before
                arena.Hero.Transform.Position = new Vector3(0, 0.3f, 0);   // the middle of the hero's body is lower than that of the monster
                arena.Hero.SetHealth(1000000, 1000000, 0);
                for (var i = 0; i < 400 && arena.Hero.GetHp() == 1000000; i++)
                    arena.Game.Step(0.1);
                if (arena.Hero.GetHp() == 1000000)
                    harmless.Add($"{row.Path}, weapon {slot + 1}");
            }
            boss.Restore();
        }
        Assert.That(harmless, Is.Empty);
    }

    [Test]
    public void Where_no_rock_can_fall_none_does()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        foreach (var node in arena.Game.FindAll<AMapDamageNode>())
            node.Entity.Destroy();
        var baron = arena.PlaceReadyMonster(291, new Vector3(4, 0, 0));
        arena.Game.RunUntil(() => baron is { State: MonsterState.Fire } && baron.GetCurrentWeapon() is AWeaponMap, 60);
        arena.Game.Step(3);
        Assert.That(arena.Game.FindAll<AMapDamage>(), Is.Empty);
    }

    [TestCase(1)]
    [TestCase(FirstOfSecondWorld)]
    public void Every_monster_comes_hurts_and_dies(int dungeon)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: dungeon);
        var failures = new List<string>();
        foreach (var row in FindMonsters(dungeon))
        {
            var meansHarm = !row.Path.EndsWith("/nurse", StringComparison.Ordinal);
            arena.Hero.Transform.Position = Vector3.Zero;
            arena.Hero.SetHealth(1000000, 1000000, 0);
            var monster = arena.PlaceReadyMonster(row.Id, new Vector3(3, 1, 0));
            for (var i = 0; i < 300 && arena.Hero.GetHp() == 1000000 && meansHarm; i++)   // a ram that begins too close misses the hero, and needs another try
            {
                arena.Game.Step(0.1);
                if (!monster.IsActive())
                    monster = arena.PlaceReadyMonster(row.Id, new Vector3(3, 1, 0));   // the monster is gone after its only blast, which the hero has evaded
            }
            if (arena.Hero.GetHp() == 1000000 && meansHarm)
                failures.Add($"{row.Path} hurts nobody");
            for (var i = 0; i < 4; i++)
            {
                foreach (var one in arena.Game.Runtime.Scenes.FindAll<AMonster>())   // some monsters have called others, and some are hiding
                    one.Hit(new HitInfo { Damage = 1000000 });
                arena.Game.Step(0.8);
            }
            if (monster.IsActive())
                failures.Add($"{row.Path} stays");
        }
        Assert.That(string.Join("\n", failures), Is.Empty);
        KeptObjectTests.CheckAll(arena.Game);
    }

    [Test]
    public void Every_gun_hurts_along_the_wall_at_which_the_hero_stands()
    {
        using var arena = new Arena(movingWeapon: 0);
        var hero = arena.Hero;
        hero.Transform.Position = new Vector3(0, Arena.HalfHeight - 1.5f, 0);
        hero.SetMoveInput(Vector3.UnitY);
        arena.Game.Step(1);
        hero.SetMoveInput(Vector3.Zero);
        var (place, failures) = (hero.Transform.Position, new List<string>());
        var dummy = arena.PlaceReadyMonster(Dummy, place + Vector3.UnitX);
        foreach (var row in WeaponNewQueries.GetWeaponsByCategory(DataBase.Current.Tables, WeaponCategory.Fixed).Where(row => row.Id < 4000))
        {
            arena.Game.Run(arena.Mode.ChangeFixedWeapon(row.Id, 0));
            dummy.SetHealth(1000000, 1000000, 0);
            for (var i = 0; i < 60 && dummy.GetHp() == 1000000; i++)
            {
                (hero.Transform.Position, dummy.Transform.Position) = (place, place + Vector3.UnitX);
                arena.Game.Step(0.1);
            }
            if (dummy.GetHp() == 1000000)
                failures.Add(row.Path);
        }
        Assert.That(failures, Is.Empty);
    }

    [TestCase(2403, 1, 1)]
    [TestCase(2306, 1, 0)]
    [TestCase(2401, 3, 3, Description = "its fireflies swing out")]
    public void Nobody_is_safe_in_a_corner(int gun, float distance, int hitsOfShot)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: gun);
        var (corner, hits, shots) = (new Vector3(Arena.HalfWidth - 0.81f, Arena.HalfHeight - 1.05f, 0), 0, 0);
        var dummy = arena.PlaceReadyMonster(Dummy, corner);
        dummy.CallHit += _ => hits++;
        arena.Hero.GetFixedWeapon()!.OnUpdateAmmo += (left, size) => shots += left < size ? 1 : 0;
        while (arena.Game.Runtime.Clock.GameTime < 15)
        {
            (arena.Hero.Transform.Position, dummy.Transform.Position) = (corner - new Vector3(distance, 0, 0), corner);
            dummy.SetHealth(1000000, 1000000, 0);
            arena.Game.Step();
        }
        Assert.That(hits, Is.GreaterThan(0.65f * shots * hitsOfShot).And.GreaterThan(5));
    }

    [Test]
    public void Every_gun_hurts_whoever_stands_close_to_a_ghost_that_has_it()
    {
        using var arena = new Arena();
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(0.5f, 0, 0));
        var failures = new List<string>();
        foreach (var row in DataBase.Current.Tables.GetRows<RowWeaponNew>().Where(row => row.Id < 4000 && row.Category is WeaponCategory.Fixed or WeaponCategory.Moving))
        {
            arena.Hero.Unlock();
            arena.Game.Run(row.Category == WeaponCategory.Moving ? arena.Mode.ChangeMovingWeapon(row.Id) : arena.Mode.ChangeFixedWeapon(row.Id, 0));
            arena.Hero.Lock();
            arena.Game.Step(0.5);   // until the shots in the air have landed
            arena.Hero.Transform.Position = Vector3.Zero;
            dummy.SetHealth(1000000, 1000000, 0);
            var ghost = arena.Game.Framework.Take<APlayerGhost>("Player/HeroGhost/pilot")!;
            ghost.SetUp(arena.Hero, durationSec: 3, ableGrenade: false, ableFixedWeapon: row.Category == WeaponCategory.Fixed);
            for (var i = 0; i < 35 && dummy.GetHp() == 1000000; i++)
            {
                dummy.Transform.Position = new Vector3(0.5f, 0, 0);
                arena.Game.Step(0.1);
            }
            if (dummy.GetHp() == 1000000)
                failures.Add(row.Path);
            ghost.Restore();
        }
        Assert.That(failures, Is.Empty);
    }

    [TestCase(102)]
    [TestCase(403, Description = "which runs less far than it sees")]
    [TestCase(105)]
    [TestCase(306)]
    [TestCase(402, 1.5)]
    public void Nobody_is_struck_beyond_the_mark_of_a_rush_blade_or_jet(int monster, double seconds = 1)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var hero = arena.Hero;
        hero.NoDamage = true;
        var hunter = arena.PlaceReadyMonster(monster, new Vector3(-5, 0, 0));
        var mark = hunter.GetWeapon(0)!.GetAim()!;
        for (var attack = 0; attack < 5; attack++)
        {
            arena.Game.RunUntil(() => hunter.State == MonsterState.Fire, 20);
            hero.NoDamage = false;
            hero.Transform.Position = mark.Transform.Position + new Vector3(mark.Transform.Right * (mark.Size + 0.3f), 0) + (hero.Transform.Position - hero.GetCenterPosition());
            arena.Game.Step(seconds);
            hero.NoDamage = true;
            hero.Transform.Position = Vector3.Zero;
            hunter.Transform.Position = new Vector3(-5, 0, 0);
        }
        Assert.That(hero.GetHp(), Is.EqualTo(hero.GetHpMax()));
    }

    [TestCase(1.88f, 10, Description = "a wall that it runs past")]
    [TestCase(-1.02f, 4.5f, Description = "one that stops it by its feet")]
    public void The_mark_of_a_charge_ends_where_something_stops_it(float wallY, float length)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(0, wallY), new Vector2(1, 2));
        var troll = arena.PlaceReadyMonster(206, new Vector3(-5, 0, 0));
        troll.Transform.Position = new Vector3(-5, 0, 0);
        troll.GetWeapon(0)!.SetAim(troll.GetCenterPosition() + (5 * Vector3.UnitX));
        Assert.That(troll.GetWeapon(0)!.GetAim()!.Size, Is.EqualTo(length).Within(0.3));
    }

    [Test]
    public void A_mark_is_full_when_the_blow_lands_in_slow_motion_too()
    {
        const int TwiceLeapingYeti = 1506;
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: 57);
        var weapon = arena.PlaceReadyMonster(TwiceLeapingYeti, new Vector3(3, 0, 0)).GetWeapon(0)!;
        arena.Game.Runtime.Clock.TimeScale = 0.3333f;
        for (var blow = 0; blow < 2; blow++)
        {
            var full = 0f;
            arena.Hero.SetHealth(1000000, 1000000, 0);
            for (; arena.Hero.GetHp() == arena.Hero.GetHpMax(); arena.Game.Step())
                full = weapon.GetAim()!.GetGauge();
            Assert.That(full, Is.EqualTo(1).Within(0.01));
        }
    }

    [TestCase(1)]
    [TestCase(FirstOfSecondWorld)]
    public void A_mark_stays_until_the_last_blow_has_landed(int dungeon)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: dungeon);
        var failures = new HashSet<string>();
        foreach (var row in FindMonsters(dungeon).Where(row => row.Type != MonsterType.Boss))
        {
            arena.Hero.Transform.Position = Vector3.Zero;
            var monster = arena.PlaceReadyMonster(row.Id, new Vector3(3, 1, 0));
            var mark = monster.GetWeapon(0)?.GetAim();
            for (var frame = 0; frame < 600 && mark != null && monster.IsActive(); frame++)
            {
                arena.Hero.SetHealth(1000000, 1000000, 0);
                var isMarked = mark.Entity.ActiveInHierarchy;
                arena.Game.Step();
                if (!isMarked && arena.Hero.GetHp() < 1000000 && arena.Game.Find<AAreaDamage>() == null)
                    failures.Add(row.Path);
            }
            foreach (var one in arena.Game.FindAll<AMonster>())
                one.Restore();
            arena.Game.Step(2);
        }
        Assert.That(failures, Is.Empty);
    }

    [TestCase(206)]
    [TestCase(291)]
    [TestCase(303)]
    public void A_rock_that_stops_a_charge_covers_whoever_stands_behind_it(int monster)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var hero = arena.Hero;
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(0, 0.4f), new Vector2(0.5f, 2));
        hero.Transform.Position = new Vector3(0.6f, 0, 0);
        var charger = arena.PlaceReadyMonster(monster, new Vector3(-4, 0, 0));
        charger.SetTarget(hero);
        charger.SelectWeapon(0);
        charger.GetWeapon(0)!.Shoot(charger.GetCenterPosition(), hero.GetAimPoint());
        arena.Game.Step(1.8);
        Assert.That((charger.Transform.Position.X > -1.5f, hero.GetHp()), Is.EqualTo((true, hero.GetHpMax())));
    }

    [TestCase(291, Description = "runs into him")]
    [TestCase(406, Description = "lets rocks fall all round")]
    public void Whoever_leans_on_a_wall_is_hit_as_often_as_others(int monster)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var (hero, place, hits) = (arena.Hero, new Vector3(0, 4.94f, 0), 0);
        hero.Transform.Position = place;
        var attacker = arena.PlaceReadyMonster(monster, new Vector3(0, 3, 0));
        hero.CallHit += _ => hits++;
        for (var attack = 0; attack < 6; attack++)
        {
            arena.Game.RunUntil(() => PutBack() && attacker.State == MonsterState.Fire, 20);
            arena.Game.RunUntil(() => PutBack() && attacker.State != MonsterState.Fire, 20);
        }
        Assert.That(hits, Is.GreaterThanOrEqualTo(3));

        bool PutBack()
        {
            hero.Transform.Position = place;
            hero.SetHealth(1e6f, 1e6f, 0);
            return true;
        }
    }

    private static IEnumerable<RowMonsterNew> FindMonsters(int dungeon) => DataBase.Current.Tables.GetRows<RowMonsterNew>()
        .Where(row => row is { Id: < 7000, WeaponId1: > 0 } && row.Id > 1000 == dungeon >= FirstOfSecondWorld);
}
