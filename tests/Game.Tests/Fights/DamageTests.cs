using System.Numerics;
using Engine.Drawing;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;

namespace Game.Tests.Fights;

public sealed class DamageTests
{
    private const int Dummy = 604;
    private const float Much = 1000000;

    [TestCase(HitType.Normal, 1)]
    [TestCase(HitType.HeadShot, 2)]
    [TestCase(HitType.Critical, 1.5f)]
    [TestCase(HitType.Miss, 0)]
    [TestCase(HitType.Evade, 0)]
    public void Armour_comes_off_before_a_hit_counts_double(HitType type, float factor)
    {
        using var arena = new Arena();
        var skeleton = arena.PlaceReadyMonster(101, new Vector3(4, 0, 0));
        var weapon = skeleton.GetWeapon(0)!;
        var ball = arena.Game.Framework.Take<ADamage>(weapon.GetDamagePath())!;
        ball.SetWeapon(weapon);
        var unarmoured = ball.ComputeDamage(new Target(0), HitType.Normal);
        Assert.That(ball.ComputeDamage(new Target(10), type), Is.EqualTo(factor * (unarmoured - (10 * skeleton.GetAttackMultiplier()))).Within(0.01));
    }

    [TestCase(2101, 1, Description = "a ray that pierces nobody")]
    [TestCase(2104, 3)]
    [TestCase(2404, 4, Description = "lightning, from one to the next")]
    public void A_shot_hits_so_many_in_a_row(int gun, int expected)
    {
        using var arena = new Arena(fixedWeapon: gun);
        var dummies = PlaceRow(arena, 5);
        arena.Hero.GetFixedWeapon()!.Shoot(arena.Hero.GetCenterPosition(), arena.Hero.GetCenterPosition() + Vector3.UnitX);
        Assert.That(dummies.Count(IsHurt), Is.EqualTo(expected));
    }

    [Test]
    public void Whoever_stands_before_the_muzzle_takes_one_hit_and_leaves_the_others_to_those_behind()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2104);   // a gun that hits three monsters in a row
        List<AMonster> dummies = [Place(arena, new Vector3(0.8f, 0, 0)), .. PlaceRow(arena, 4)];
        arena.Game.RunUntil(() => arena.Hero.GetTarget() == dummies[0], 5);
        foreach (var dummy in dummies)
            dummy.SetHealth(Much, Much, 0);
        arena.Game.RunUntil(() => dummies.Take(3).All(IsHurt), 10);   // some shots miss
        Assert.That(dummies.Skip(3).Select(IsHurt), Is.All.False);
    }

    [Test]
    public void The_trace_of_a_shot_at_somebody_before_the_muzzle_does_not_run_back_through_the_hero()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2104);
        Place(arena, new Vector3(0.8f, 0, 0));
        LineRenderer? trace = null;
        arena.Game.RunUntil(() => (trace = arena.Game.Find<AHitRay>()?.Entity.Get<LineRenderer>()) is { PointCount: > 1 }, 10);
        Assert.That((trace!.Bounds.Min.X, trace.Bounds.Max.X), Is.EqualTo((1.0, 9.0)).Within(1.0));
    }

    [TestCase(1104, 1.85f, Description = "fire, at the second whom it strikes")]
    [TestCase(4005, 9, Description = "a blast, at the wall behind them")]
    public void What_a_ray_leaves_at_its_end_hurts_whoever_stands_there(int gun, float end)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: gun);
        var (struck, beside) = (PlaceRow(arena, 2), Place(arena, new Vector3(end, 0.75f, 0)));
        arena.Hero.GetFixedWeapon()!.Shoot(arena.Hero.GetCenterPosition(), arena.Hero.GetCenterPosition() + Vector3.UnitX);
        arena.Game.Step(0.1);
        Assert.That(struck.Append(beside).Select(IsHurt), Is.All.True);
    }

    [TestCase(false)]
    [TestCase(true)]
    public void A_blast_reaches_all_around_but_nobody_behind_a_wall(bool hasWall)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        if (hasWall)
            Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(4.5f, 0), new Vector2(0.1f, 3));
        var (before, behind) = (Place(arena, new Vector3(3.5f, 0, 0)), Place(arena, new Vector3(5, 0, 0)));
        var grenade = arena.Hero.GetThrowWeapon()!;
        grenade.Shoot(arena.Hero.GetCenterPosition(), before.GetCenterPosition() + new Vector3(0.4f, 0, 0));
        arena.Game.Step(1.5);
        Assert.That((IsHurt(before), IsHurt(behind)), Is.EqualTo((true, !hasWall)));
    }

    [TestCase(3)]
    [TestCase(Arena.HalfWidth - 0.8f, Description = "at the wall")]
    public void A_pool_burns_at_once_and_then_each_second(float x)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = Place(arena, new Vector3(x, 0, 0));
        var hits = 0;
        dummy.CallHit += _ => hits++;
        arena.Game.Framework.Take<AAreaDamage>("Pool/fire/3")!.Spawn(arena.Hero.GetThrowWeapon(), dummy.Transform.Position);
        arena.Game.Step(4);
        Assert.That(hits, Is.EqualTo(3));
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool The_floor_below_a_pool_is_red_if_it_hurts_the_hero(bool isHis)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var pool = arena.Game.Framework.Take<AAreaDamage>("Pool/fire/3")!;
        pool.Spawn(isHis ? arena.Hero.GetThrowWeapon() : arena.PlaceReadyMonster(401, Vector3.UnitX).GetWeapon(0), Vector3.Zero);
        return pool.danger!.ActiveInHierarchy;
    }

    [Test]
    public void A_pool_burns_whoever_hovers_over_its_edge()
    {
        const int Ghost = 103;
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var ghost = arena.PlaceReadyMonster(Ghost, new Vector3(3, 0, 0));
        ghost.SetHealth(Much, Much, 0);
        arena.Game.Framework.Take<AAreaDamage>("Pool/fire/3")!.Spawn(arena.Hero.GetThrowWeapon(), new Vector3(2.4f, 0, 0));
        arena.Game.RunUntil(() =>
        {
            ghost.Transform.Position = new Vector3(3, 0, 0);
            return IsHurt(ghost);
        }, 2);
    }

    [Test]
    public void A_flying_ball_goes_through_so_many_and_hurts_each_once()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2302);   // the bow, which shoots two arrows at a time
        var dummies = PlaceRow(arena, 3);
        arena.Game.Framework.Take<AProjectile>("Damage/bow")!.Launch(arena.Hero.GetFixedWeapon(), arena.Hero.GetCenterPosition(), Vector3.UnitX);
        arena.Game.Step(0.7);
        Assert.That(dummies.Select(IsHurt), Is.EqualTo(new[] { true, true, false }));
    }

    [Test]
    public void What_a_monster_has_sent_out_ends_with_it()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var skeleton = arena.PlaceReadyMonster(101, new Vector3(5, 0, 0));
        AProjectile? ball = null;
        arena.Game.RunUntil(() => (ball = arena.Game.Find<AProjectile>()) != null, 10);
        skeleton.Hit(new HitInfo { Damage = Much });
        arena.Game.RunUntil(() => !skeleton.IsActive(), 2);
        arena.Game.Step(0.1);
        Assert.That(ball!.IsActive(), Is.False);
        Assert.That(arena.Hero.GetHp(), Is.EqualTo(arena.Hero.GetHpMax()));
    }

    [TestCase(1291, "MonsterDamage/Throw/feast/mole-baron")]
    [TestCase(1501, "MonsterDamage/Throw/snowman")]
    public void What_splits_at_its_end_leaves_no_pieces_when_its_sender_is_gone(int monster, string key)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0, dungeon: 57);
        var sender = arena.PlaceReadyMonster(monster, new Vector3(5, 0, 0));
        var shot = arena.Game.Framework.Take<AProjectile>(key)!;
        shot.LaunchTo(sender.GetWeapon(0), new Vector3(5, 3, 0), new Vector3(-5, 3, 0));
        sender.Restore();
        arena.Game.RunUntil(() => !shot.IsActive(), 1);
        Assert.That(arena.Game.FindAll<AProjectile>(), Is.Empty);
    }

    [TestCase(RelicActionType.DamageNormalMonster, HitterType.Monster, 0.7f, true)]
    [TestCase(RelicActionType.DamageNormalMonster, HitterType.Elite, 0.7f, false)]
    [TestCase(RelicActionType.DamageEliteMonster, HitterType.Elite, 0.7f, true)]
    [TestCase(RelicActionType.DamageBossMonster, HitterType.Boss, 0.7f, true, FortuneActionType.DamageBossMonster)]
    [TestCase(RelicActionType.DamageHasGold, HitterType.Boss, 0.7f, true)]
    [TestCase(RelicActionType.DamageFullHp, HitterType.Monster, 1, true)]
    [TestCase(RelicActionType.DamageFullHp, HitterType.Monster, 0.9f, false)]
    [TestCase(RelicActionType.DamageWeakHp, HitterType.Monster, 0.4f, true)]
    [TestCase(RelicActionType.DamageWeakHp, HitterType.Monster, 0.6f, false)]
    public void Hits_are_harder_when_the_moment_of_a_relic_has_come(
        RelicActionType relic, HitterType target, float health, bool isHarder, FortuneActionType? luck = null)
    {
        using var arena = new Arena();
        var hero = arena.Hero;
        hero.SetHealth(health * hero.GetHpMax(), hero.GetHpMax(), 0);
        var before = HitOnce(arena, target, HitType.Normal);
        var share = hero.Wear(relic, 1) + (luck is { } action ? hero.BeLucky(action) : 0);
        Assert.That(HitOnce(arena, target, HitType.Normal) / before, Is.EqualTo(isHarder ? 1 + share : 1).Within(0.001));
    }

    [Test]
    public void Hits_are_as_lucky_as_the_gun_and_as_rare_as_the_target_is_quick()
    {
        const int Shots = 20000;
        using var arena = new Arena();
        var gun = arena.Hero.GetFixedWeapon()!;
        var row = DataBase.Current.Tables.FindWeaponNew(gun.GetId());
        var stats = arena.Hero.Stats.GetWeaponStats(row, gun.GetLevel(), enforce: 0);
        var types = Enumerable.Range(0, Shots).Select(_ => gun.RollHitType(new Target(0) { Evade = 0.3f })).ToList();
        var left = 1f;
        foreach (var (type, chance) in new[]
        {
            (HitType.HeadShot, stats.HeadShotChance), (HitType.Critical, stats.CriticalChance), (HitType.Miss, 1 - stats.Accuracy), (HitType.Evade, 0.3f), (HitType.Normal, 1),
        })
        {
            Assert.That((float)types.Count(one => one == type) / Shots, Is.EqualTo(left * chance).Within(0.01), type.ToString());
            left *= 1 - chance;
        }
    }

    [Test]
    public void Monsters_are_armoured_and_strike_harder_on_the_hard_way()
    {
        using var arena = new Arena();
        var king = arena.PlaceMonster(191, new Vector3(5, 0, 0));
        arena.Game.Step(0.5);
        Assert.That(HitOnce(arena, HitterType.Object, HitType.Normal) - HitOnce(arena, king, HitType.Normal), Is.EqualTo(10));

        var before = Strike();
        DataBase.Current.GetDungeon().GetStage().BuildStage(isHard: true);
        Assert.That(Strike() / before, Is.EqualTo(1.5f).Within(0.001));

        float Strike()
        {
            var skeleton = arena.PlaceReadyMonster(101, new Vector3(4, 0, 0));
            var ball = arena.Game.Framework.Take<ADamage>(skeleton.GetWeapon(0)!.GetDamagePath())!;
            ball.SetWeapon(skeleton.GetWeapon(0));
            return ball.ComputeDamage(new Target(0), HitType.Normal);
        }
    }

    [Test]
    public void A_strong_hero_shoots_the_heads_off_common_monsters()
    {
        using var arena = new Arena();
        var hit = HitOnce(arena, HitterType.Monster, HitType.Normal);
        Assert.That(HitOnce(arena, HitterType.Elite, HitType.HeadShot), Is.EqualTo(2 * hit).Within(0.1));
        Assert.That(HitOnce(arena, HitterType.Monster, HitType.HeadShot), Is.EqualTo(2 * (hit + arena.Hero.GetHpMax())).Within(0.1));
    }

    [Test]
    public void Gold_makes_hits_harder_until_it_is_spent()
    {
        using var arena = new Arena();
        arena.Hero.Wear(RelicActionType.DamageSpendGold, 1);
        DataBase.Current.GetDungeon().GetInventory().AddItem(ItemIds.Gold, 2);
        var hits = Enumerable.Range(0, 4).Select(_ => HitOnce(arena, HitterType.Object, HitType.Normal)).ToList();
        Assert.That((hits[0], hits[2]), Is.EqualTo((hits[1], hits[3])));
        Assert.That(hits[1], Is.GreaterThan(hits[2]));
        Assert.That(DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold), Is.Zero);
    }

    private static float HitOnce(Arena arena, HitterType target, HitType type) => HitOnce(arena, new Target(0, target), type);

    private static float HitOnce(Arena arena, IHittable target, HitType type)
    {
        var gun = arena.Hero.GetFixedWeapon()!;
        var bullet = arena.Game.Framework.Take<ADamage>(gun.GetDamagePath())!;
        bullet.SetWeapon(gun);
        return bullet.ComputeDamage(target, type);
    }

    private static List<AMonster> PlaceRow(Arena arena, int count) =>
        [.. Enumerable.Range(1, count).Select(i => Place(arena, new Vector3(0.5f + (0.9f * i), 0, 0)))];

    // Places a dummy with full health, before the hero begins to shoot at it.
    private static AMonster Place(Arena arena, Vector3 place)
    {
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(0, -4, 0));
        dummy.Transform.Position = place;
        dummy.SetHealth(Much, Much, 0);
        arena.Game.Step();
        dummy.SetHealth(Much, Much, 0);
        return dummy;
    }

    private static bool IsHurt(AMonster monster) => monster.GetHp() < Much;

    private sealed class Target(int armour, HitterType type = HitterType.Object) : IHittable
    {
        public void Hit(HitInfo hitInfo) { }

        public float GetHp() => 1;

        public float Evade { get; init; }

        public float GetEvadeChance() => Evade;

        public int GetDamageReduction() => armour;

        public HitterType GetHitterType() => type;

        public bool IsHittable() => true;

        public Vector3 GetPosition() => default;
    }
}
