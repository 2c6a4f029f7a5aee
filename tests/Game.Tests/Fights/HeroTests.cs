using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Projectiles;

namespace Game.Tests.Fights;

public sealed class HeroTests
{
    private const int Dummy = 604;

    [TestCase(0.09f, FireState.FixedFire)]
    [TestCase(0.12f, FireState.MovingFire)]
    public void The_large_gun_needs_a_firm_stand(float distance, FireState expected)
    {
        using var arena = new Arena();
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetFireState() == FireState.FixedFire, 2);
        arena.Game.Step(0.5);   // until the hero holds the gun
        arena.Hero.Transform.Position += new Vector3(distance, 0, 0);
        arena.Game.Step();
        Assert.That(arena.Hero.GetFireState(), Is.EqualTo(expected));
    }

    [Test]
    public void Shots_and_reloads_take_the_time_that_the_table_says()
    {
        using var arena = new Arena(fixedWeapon: 0);   // the cork gun has 120 shots a minute, 10 in its magazine, and reloads in a second
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var times = new List<double>();
        arena.Hero.GetMovingWeapon()!.OnUpdateAmmo += (_, _) => times.Add(arena.Game.Runtime.Clock.GameTime);
        arena.Game.Step(8);
        var pauses = times.Zip(times.Skip(1), (one, next) => next - one).ToList();
        var reload = pauses.FindIndex(pause => pause > 0.6);
        Assert.That(pauses.Take(reload), Is.All.EqualTo(0.5).Within(0.02));
        Assert.That(pauses[reload], Is.EqualTo(1.5).Within(0.04), "half a second after the last shot, then the reload");
    }

    [Test]
    public void Who_plants_himself_reloads_the_other_weapon_later()
    {
        using var arena = new Arena();
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)).SetHealth(1e9f, 1e9f, 0);
        var (weapon, isReloading, breaks) = (arena.Hero.GetMovingWeapon()!, false, 0);
        weapon.OnReload += _ => isReloading = true;
        weapon.OnReloadBroken += () => breaks++;
        for (var way = Vector3.UnitY; !isReloading; way = -way)
        {
            arena.Hero.SetMoveInput(way * 0.1f);
            arena.Game.Step(0.2);
        }
        arena.Hero.SetMoveInput(Vector3.Zero);
        arena.Game.Step(weapon.GetReloadCooldown() + 0.5);
        Assert.That((breaks, weapon.HasRounds()), Is.EqualTo((1, false)));
    }

    [Test]
    public void The_small_gun_shoots_only_when_the_hero_holds_it()
    {
        using var arena = new Arena(fixedWeapon: 2109);   // a slow gun, which the hero holds until its next shot is due, also while he runs
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)).SetHealth(1e9f, 1e9f, 0);
        var (hero, shots) = (arena.Hero, new List<AWeapon?>());
        hero.GetMovingWeapon()!.OnUpdateAmmo += (_, _) => shots.Add(hero.GetCurrentWeapon());
        for (var i = 0; i < 6; i++)
        {
            hero.SetMoveInput(Vector3.Zero);
            arena.Game.Step(1.5);
            hero.SetMoveInput(new Vector3(0, i % 2 == 0 ? 0.3f : -0.3f, 0));
            arena.Game.Step(1.5);
        }
        Assert.That(shots, Is.Not.Empty.And.All.SameAs(hero.GetMovingWeapon()));
    }

    [TestCase(0.85f, true)]
    [TestCase(-0.85f, true)]
    [TestCase(1.6f, false)]
    public void Whoever_runs_against_the_edge_beside_a_way_through_slips_into_it(float beside, bool passes)
    {
        using var arena = new Arena();
        foreach (var side in new[] { 1, -1 })
            Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(3, 3 * side), new Vector2(1, 5));   // the two walls leave a gap of one unit
        arena.Hero.Transform.Position = new Vector3(1, beside, 0) - new Vector3(((CircleCollider)arena.Hero.collider2D).Offset, 0);
        arena.Hero.SetMoveInput(Vector3.UnitX);
        arena.Game.Step(2);
        Assert.That(arena.Hero.Transform.Position.X > 4, Is.EqualTo(passes));
    }

    [Test]
    public void Whoever_runs_against_something_that_stands_alone_stays_before_it()
    {
        using var arena = new Arena();
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(3, 0), new Vector2(0.9f, 0.9f));
        arena.Hero.Transform.Position = new Vector3(1, 0.3f, 0) - new Vector3(((CircleCollider)arena.Hero.collider2D).Offset, 0);
        arena.Hero.SetMoveInput(Vector3.UnitX);
        arena.Game.Step(2);
        Assert.That(arena.Hero.Transform.Position.X, Is.LessThan(3));
    }

    [Test]
    public void The_player_sees_his_hero_fall_before_any_blast_and_get_up_among_the_others()
    {
        using var arena = new Arena();
        var figure = arena.Hero.Entity.GetInChildren<SortingGroup>()!;
        arena.Hero.Hit(new HitInfo { Damage = 1e9f });
        Assert.That((arena.Hero.IsDead(), figure.Layer), Is.EqualTo((true, SortingLayer.UI)));
        arena.Hero.Respawn();
        Assert.That(figure.Layer, Is.EqualTo(SortingLayer.Default));
    }

    [Test]
    public void A_stick_that_never_rests_does_not_turn_the_gun_away_from_its_target()
    {
        using var arena = new Arena();
        var (hero, dummy) = (arena.Hero, arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)));
        arena.Game.RunUntil(hero.HasTarget, 2);
        for (var i = 0; i < 30; i++)
        {
            hero.SetMoveInput(new Vector3(0.01f * i, 1, 0));
            arena.Game.Step();
        }
        var way = (dummy.GetAimPoint() - hero.GetCenterPosition()).ToUnit();
        Assert.That(Vector3.Dot(hero.GetBone(BoneType.Center)!.GetDirection(), way), Is.GreaterThan(0.95f));
    }

    [TestCase(2101)]
    [TestCase(2109, Description = "its next shot is still ahead when whoever it has felled is gone")]
    public void The_large_gun_is_full_again_after_a_room(int gun)
    {
        using var arena = new Arena(fixedWeapon: gun);
        var (dummy, magazine) = (arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)), arena.Hero.GetFixedWeapon()!.GetMagazine());
        arena.Game.RunUntil(magazine.IsNotFull, 5);
        dummy.SetHealth(1, 1, 0);
        arena.Game.RunUntil(() => !dummy.IsActive(), 5);
        arena.Hero.ReloadFixedWeapon();
        arena.Game.Step(2);
        Assert.That(magazine.GetRounds(), Is.EqualTo(magazine.GetSize()));
    }

    [Test]
    public void Both_guns_are_full_again_after_a_room_that_ends_while_the_small_one_is_reloaded()
    {
        using var arena = new Arena();
        var (hero, dummy) = (arena.Hero, arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)));
        var (small, large, isReloading) = (hero.GetMovingWeapon()!, hero.GetFixedWeapon()!.GetMagazine(), false);
        arena.Game.RunUntil(large.IsNotFull, 5);
        small.GetMagazine().SetRounds(1);
        small.OnReload += _ => isReloading = true;
        for (var way = Vector3.UnitY; !isReloading; way = -way)
        {
            hero.SetMoveInput(way * 0.1f);
            arena.Game.Step(0.1);
        }
        dummy.Hit(new HitInfo { Damage = 1e9f });
        hero.ReloadFixedWeapon();
        arena.Game.Step(2);
        Assert.That((large.IsNotFull(), small.IsMagazineFull()), Is.EqualTo((false, true)));
    }

    [Test]
    public void The_mark_leaves_whoever_falls_while_the_hero_reloads()
    {
        using var arena = new Arena();
        var (dummy, gun, isReloading) = (arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)), arena.Hero.GetFixedWeapon()!, false);
        gun.OnReload += _ => isReloading = true;
        arena.Game.RunUntil(() => gun.GetMagazine().IsNotFull(), 5);
        gun.GetMagazine().SetRounds(0);
        arena.Game.RunUntil(() => isReloading, 5);
        var mark = arena.Game.Find<ATargeting>()!;
        Assert.That(mark.aim.ActiveSelf, Is.True);
        dummy.Hit(new HitInfo { Damage = 1e9f });
        arena.Game.Step(0.1);
        Assert.That(mark.aim.ActiveSelf, Is.False);
    }

    [Test]
    public void Whoever_steps_out_of_the_hammers_reach_gets_the_small_weapon()
    {
        using var arena = new Arena(fixedWeapon: 2207);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(1, 0, 0));
        dummy.SetHealth(1e9f, 1e9f, 0);
        var (hammer, small) = (arena.Hero.GetFixedWeapon()!.GetMagazine(), arena.Hero.GetMovingWeapon()!.GetMagazine());
        arena.Game.RunUntil(hammer.IsNotFull, 5);
        dummy.Transform.Position = new Vector3(3, 0, 0);
        arena.Game.Step(2);
        Assert.That(small.IsNotFull(), Is.True);
    }

    [TestCase(2101, false)]
    [TestCase(2208, true, Description = "its anchor flies over everything")]
    public void Whoever_steps_behind_a_wall_is_left_for_somebody_who_can_be_hit(int gun, bool isHit)
    {
        using var arena = new Arena(fixedWeapon: gun);
        var (target, other) = (arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)), arena.PlaceReadyMonster(Dummy, new Vector3(-4, 0, 0)));
        arena.Game.RunUntil(() => arena.Hero.GetFixedWeapon()!.GetMagazine().IsNotFull(), 5);
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(1.5f, 0), new Vector2(0.2f, 2));
        arena.Game.Step(1);   // until the shots in the air have landed
        target.SetHealth(1e9f, 1e9f, 0);
        other.SetHealth(1e9f, 1e9f, 0);
        arena.Game.Step(3);
        Assert.That((target.GetHp() < 1e9f, other.GetHp() < 1e9f), Is.EqualTo((isHit, !isHit)));
    }

    [Test]
    public void A_new_gun_need_not_wait_until_the_old_one_is_loaded()
    {
        using var arena = new Arena(fixedWeapon: 2103);   // a gun that reloads in two and a half seconds
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)).SetHealth(1e9f, 1e9f, 0);
        var (old, breaks) = (arena.Hero.GetFixedWeapon()!, 0);
        old.OnReloadBroken += () => breaks++;
        arena.Game.RunUntil(() => old.GetMagazine().IsNotFull(), 5);
        old.GetMagazine().SetRounds(0);
        arena.Game.Step(0.5);
        arena.Game.Run(arena.Mode.ChangeFixedWeapon(2101, 0));
        arena.Game.Step(1.2);
        Assert.That((breaks, arena.Hero.GetFixedWeapon()!.GetMagazine().IsNotFull()), Is.EqualTo((1, true)));
    }

    [Test]
    public void A_perfect_reload_counts_until_the_next_one()
    {
        using var arena = new Arena();
        var magazine = arena.Hero.GetFixedWeapon()!.GetMagazine();
        magazine.SetUp(10, bonusCriticalChance: 0.2f, bonusCriticalDamage: 0.5f);
        magazine.Reload(perfect: true);
        Assert.That((magazine.GetBonusCriticalChance(), magazine.GetBonusCriticalDamage()), Is.EqualTo((0.2f, 0.5f)));
        magazine.Reload(perfect: false);
        Assert.That((magazine.GetBonusCriticalChance(), magazine.GetBonusCriticalDamage()), Is.EqualTo((0f, 0f)));
    }

    [TestCase(0.9f, true)]
    [TestCase(1.1f, false)]
    [TestCase(0.9f, true, 3, Description = "whose companion has a range of 4.8 instead of 4")]
    public void A_weapon_reaches_almost_a_unit_farther_than_its_range(float farther, bool isInReach, int starsOfCourier = 0)
    {
        using var arena = new Arena();
        if (starsOfCourier > 0)
            Play(arena, hero: 2, starsOfCourier);
        var (weapon, dummy) = (arena.Hero.GetMovingWeapon()!, arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)));
        dummy.Transform.Position += arena.Hero.GetGroundPosition() + new Vector3(weapon.GetRange() + dummy.GetRadius() + farther, 0, 0) - dummy.GetAimPoint();
        Assert.That(weapon.IsInRange(dummy), Is.EqualTo(isInReach));
    }

    [TestCase(20)]
    [TestCase(144)]
    public void Slow_computers_fire_as_many_shots_as_fast_ones(int frames)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2107);   // a gun with 300 shots a minute
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)).SetHealth(1e9f, 1e9f, 0);
        var (weapon, shots) = (arena.Hero.GetFixedWeapon()!, 0);
        arena.Game.RunUntil(() => weapon.GetMagazine().IsNotFull(), 5);
        weapon.OnUpdateAmmo += (_, _) => shots++;
        for (var i = 0; i < 5 * frames; i++)
        {
            weapon.GetMagazine().SetRounds(9);
            arena.Game.Runtime.RunFrame(1.0 / frames);
        }
        Assert.That(shots, Is.EqualTo(25).Within(1));
    }

    [Test]
    public void Three_dashes_carry_two_units_each_unhurt_and_come_back_one_by_one()
    {
        using var arena = new Arena();
        var (hero, left) = (arena.Hero, 3);
        hero.OnDashCount += count => left = count;
        for (var i = 1; i <= 3; i++)
        {
            var start = hero.Transform.Position.X;
            hero.Dash(i == 2 ? -Vector3.UnitX : Vector3.UnitX);
            arena.Game.Step(0.1);
            hero.Hit(new HitInfo { Damage = 10 });
            arena.Game.Step(0.5);
            Assert.That(MathF.Abs(hero.Transform.Position.X - start), Is.EqualTo(2).Within(0.05));
            Assert.That(left, Is.EqualTo(3 - i));
        }
        Assert.That(hero.GetHp(), Is.EqualTo(hero.GetHpMax()));
        hero.Dash(Vector3.UnitX);
        Assert.That(hero.IsDashing, Is.False);
        arena.Game.Step(3.4);
        Assert.That(left, Is.EqualTo(1), "five seconds after the first one");
    }

    [TestCase(0.03, 1, Description = "a finger that trembles")]
    [TestCase(0.1, 2)]
    public void A_press_shortly_before_the_end_of_a_dash_is_kept_for_the_next_one(double seconds, int expected)
    {
        using var arena = new Arena();
        var dashes = 0;
        arena.Hero.OnDashCount += _ => dashes++;
        arena.Hero.Dash();
        arena.Game.Step(seconds);
        arena.Hero.Dash();
        arena.Game.Step(1);
        Assert.That(dashes, Is.EqualTo(expected));
    }

    [Test]
    public void A_dash_raises_dust_once_though_the_stick_trembles()
    {
        using var arena = new Arena();
        arena.Hero.SetMoveInput(Vector3.UnitX);
        arena.Hero.Dash();
        for (var i = 0; i < 6; i++)
        {
            arena.Hero.SetMoveInput(new Vector3(1, 0.02f * (i % 2), 0));
            arena.Game.Step();
        }
        Assert.That(arena.Game.FindAll<AEffect>().Count(one => one.IsActive() && one.GetName() == "Effect/Dash"), Is.EqualTo(1));
    }

    [TestCase(20)]
    [TestCase(60)]
    public void Who_dashes_where_he_stands_keeps_the_large_gun_in_his_hands(int frames)
    {
        using var arena = new Arena();
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0)).SetHealth(1e9f, 1e9f, 0);
        arena.Game.RunUntil(() => arena.Hero.GetFireState() == FireState.FixedFire, 2);
        arena.Game.Step(0.5);
        arena.Hero.Dash(Vector3.UnitY);
        for (var i = 0; i < frames; i++)
        {
            arena.Game.Runtime.RunFrame(1.0 / frames);
            Assert.That(arena.Hero.GetFireState(), Is.EqualTo(FireState.FixedFire), $"after {i} frames");
        }
    }

    [Test]
    public void Who_is_stopped_in_a_dash_comes_to_rest()
    {
        using var arena = new Arena();
        var hero = arena.Hero;
        hero.Dash(Vector3.UnitX);
        arena.Game.Step(0.1);
        hero.Lock();
        arena.Game.Step(1);
        Assert.That(hero.GetVelocity().Length(), Is.LessThan(0.05f));
        Assert.That(hero.Transform.Position.X, Is.LessThan(2));
    }

    [TestCase(1, 500001)]
    [TestCase(4, 500002)]
    [TestCase(5, 500003)]
    public void A_critical_hit_of_the_scarecrow_calls_three_strikes_of_the_best_that_its_stars_bring(int star, int weapon)
    {
        using var arena = new Arena(fixedWeapon: 0);
        Play(arena, hero: 10, star);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => arena.Hero.GetCurrentWeapon() != null, 2);
        arena.Hero.GetMovingWeapon()!.GetMagazine().SetRounds(0);   // without shots, only the strikes do damage
        arena.Game.Step(0.1);
        var health = dummy.GetHp();
        arena.Hero.CriticalStrike.Trigger();
        arena.Game.Step(0.5);
        arena.Hero.CriticalStrike.Trigger();   // does nothing, because a second has to pass between two strikes
        arena.Game.Step(0.3);
        var strike = arena.Hero.GetTableStore().FindWeaponNew(weapon).Damage;
        Assert.That(health - dummy.GetHp(), Is.EqualTo(3 * strike * (1 + arena.Hero.Stats.GetStat(StatsSecondaryType.Damage, 0))).Within(1));
    }

    [Test]
    public void The_diver_has_a_shield_now_and_then_and_a_bubble_as_long_as_it_holds()
    {
        using var arena = new Arena(fixedWeapon: 2103);
        Play(arena, hero: 7, star: 5);
        var hero = arena.Hero;
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Game.RunUntil(hero.HasShield, 60);
        arena.Game.Step();
        Assert.That((hero.GetShield(), hero.ShieldBuff.GetState()), Is.EqualTo((hero.GetHpMax() / 10, AShieldBuff.State.Active)));
        hero.Hit(new HitInfo { Damage = hero.GetHpMax() / 5 });
        arena.Game.Step(30);
        Assert.That((hero.HasShield(), hero.ShieldBuff.GetState()), Is.EqualTo((false, AShieldBuff.State.Disable)), "once a minute");
    }

    [Test]
    public void A_ghost_fights_on_for_four_seconds_and_leaves_a_grenade()
    {
        using var arena = new Arena(fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Hero.Lock();
        var ghost = arena.Game.Framework.Take<APlayerGhost>("Player/HeroGhost/pilot")!;
        ghost.SetUp(arena.Hero, durationSec: 3, ableGrenade: true, ableFixedWeapon: false);
        Assert.That(ghost.Model!.Entity.GetAllInChildren<SpriteRenderer>().Select(part => part.Sprite!.Name),
            Is.SupersetOf(arena.Hero.Model!.GetAnimator()!.Entity.Children.Select(part => part.Get<SpriteRenderer>()!.Sprite!.Name)), "a friend is no monster");
        arena.Game.RunUntil(() => ghost.GetWeapon(0) != null, 1);
        var weapon = ghost.GetWeapon(0)!;
        Assert.That(weapon.GetDamage(dummy), Is.EqualTo(arena.Game.Framework.GetTableStore().FindWeaponNew(weapon.GetId()).Damage), "whatever the hero has learned");
        var health = dummy.GetHp();
        arena.Game.Step(3.9);
        Assert.That(health - dummy.GetHp(), Is.GreaterThan(5 * 40), "two shots a second");
        health = dummy.GetHp();
        arena.Game.Step(0.3);
        Assert.That(ghost.Model!.Entity.ActiveSelf, Is.False);
        arena.Game.Step(2);
        Assert.That(health - dummy.GetHp(), Is.GreaterThan(350), "its grenade");
        Assert.That(ghost.IsActive(), Is.False);
    }

    [Test]
    public void Who_is_missed_feels_the_shot_all_the_same()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var (place, health, hits) = (dummy.Transform.Position, dummy.GetHp(), 0);
        dummy.Entity.Get<Rigidbody>()!.Mass = 1;   // a dummy is too heavy to be pushed
        dummy.CallHit += _ => hits++;
        foreach (var type in Enum.GetValues<HitType>())
            dummy.Hit(new HitInfo { HitType = type, Direction = Vector3.UnitX, Force = type >= HitType.Miss ? 5 : 0 });
        arena.Game.Step(0.2);
        Assert.That((hits, dummy.GetHp()), Is.EqualTo((5, health)));
        Assert.That(Vector3.Distance(dummy.Transform.Position, place), Is.GreaterThan(0.1f));
    }

    [TestCase(HitType.Miss, false)]
    [TestCase(HitType.Evade, false)]
    [TestCase(HitType.Normal, true)]
    public void Only_who_is_hit_lights_up(HitType type, bool lightsUp)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        dummy.Hit(new HitInfo { HitType = type, Direction = Vector3.UnitX });
        Assert.That(dummy.Entity.GetInChildren<SortingGroup>()!.Flash.A > 0, Is.EqualTo(lightsUp));
    }

    [Test]
    public void Who_stands_behind_a_wall_is_no_target()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2101);
        var room = arena.Game.Place(new ABone()).Entity;
        Arena.AddWall(room, new Vector2(1, 0), new Vector2(0.2f, 2));
        arena.PlaceReadyMonster(Dummy, new Vector3(2, 0, 0));
        var farther = arena.PlaceReadyMonster(Dummy, new Vector3(-4, 0, 0));
        Assert.That(arena.Hero.GetDetectorTarget(), Is.EqualTo(farther));
    }

    [TestCase(1.25f, false, Description = "which his feet would see")]
    [TestCase(-0.8f, true, Description = "which his feet would not see")]
    public void He_aims_round_a_corner_at_whoever_his_shots_reach(float wallY, bool isTarget)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 2101);
        Arena.AddWall(arena.Game.Place(new ABone()).Entity, new Vector2(1, wallY), new Vector2(0.2f, 2));
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        Assert.That(arena.Hero.GetDetectorTarget() != null, Is.EqualTo(isTarget));
    }

    [TestCase(HitType.Normal, ExpectedResult = true)]
    [TestCase(HitType.Evade, ExpectedResult = false)]
    public bool Only_a_blow_that_meets_the_hero_throws_him_back(HitType type)
    {
        using var arena = new Arena();
        arena.Hero.Hit(new HitInfo { HitType = type, Direction = Vector3.UnitX, KnockBack = 5, KnockBackSec = 1 });
        return arena.Hero.IsLocked;
    }

    [Test]
    public void The_dead_hero_gets_up_with_all_that_he_had()
    {
        using var arena = new Arena();
        var hero = arena.Hero;
        hero.AddShield(50);
        hero.Hit(new HitInfo { Damage = 1000000, Direction = Vector3.UnitX });
        arena.Game.Step(1);
        hero.Heal(0.2f);   // as if a heart had reached the dead hero
        Assert.That(hero.IsDead());
        hero.GetFixedWeapon()!.GetMagazine().SetRounds(0);
        hero.Respawn();
        Assert.That(hero.GetFixedWeapon()!.GetMagazine().IsNotFull(), Is.False);
        arena.Game.Step(1);
        Assert.That((hero.GetHp(), hero.Entity.Layer, hero.IsTargetable()), Is.EqualTo((hero.GetHpMax(), CollisionLayers.Player, true)));
        arena.PlaceReadyMonster(Dummy, hero.Transform.Position + new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => hero.GetFireState() == FireState.FixedFire, 2);
        Assert.That(hero.GetShield(), Is.Zero, "it has been shot to pieces");
    }

    [Test]
    public void A_reload_goes_on_while_the_hero_is_thrown_about()
    {
        using var arena = new Arena(movingWeapon: 0);
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var gun = arena.Hero.GetFixedWeapon()!;
        var reloadSec = 0f;
        gun.OnReload += seconds => reloadSec = seconds;
        arena.Game.RunUntil(() => reloadSec > 0, 60);   // a perfect reload takes no time, so this waits for another one
        arena.Hero.KnockBack(Vector3.UnitY, 0.3f);
        arena.Game.Step(reloadSec + 0.1);
        Assert.That(gun.HasRounds());
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Who_is_thrown_about_can_move_again_unless_the_run_has_ended_meanwhile(bool isOver)
    {
        using var arena = new Arena();
        arena.Hero.KnockBack(Vector3.UnitY, 0.3f);
        if (isOver)
            arena.Hero.Lock();
        arena.Game.Step(0.5);
        Assert.That(arena.Hero.IsLocked, Is.EqualTo(isOver));
    }

    [Test]
    public void A_hit_spares_the_hero_for_a_moment_and_a_beaten_boss_for_good()
    {
        using var arena = new Arena();
        var hero = arena.Hero;
        hero.SetNoDamage(0.5f);
        Assert.That(hero.IsInvincible());
        arena.Game.Step(0.6);
        Assert.That(hero.IsInvincible(), Is.False);
        hero.SetNoDamage(0.5f);
        hero.NoDamage = true;   // the end of a boss's room does the same
        arena.Game.Step(0.6);
        Assert.That(hero.IsInvincible());
    }

    [Test]
    public void A_full_gauge_brings_seven_seconds_of_fever_and_the_end_of_a_room_saves_the_rest()
    {
        using var arena = new Arena();
        var hero = arena.Hero;
        const int FireRateRelic = 6038;
        var saved = DataBase.Current.GetLobby().GetHeroDatas().GetHero(1);
        saved.SetStar(1);   // the first star gives the hero his fever
        DataBase.Current.GetLobby().GetInventory().AddItem(FireRateRelic, 1);
        saved.GetRelicSlot(0).Equip(FireRateRelic);
        arena.Game.Run(hero.SetUp(DataBase.Current.GetDungeon().GetHero()));
        var (speed, interval) = (hero.HeroStats.MoveSpeed, hero.GetFixedWeapon()!.GetFireInterval());
        var before = Strengths();
        hero.Fever.AddCumulate(15000);
        arena.Game.RunUntil(hero.Fever.IsInFever, 2);
        Assert.That(arena.Game.Runtime.Clock.TimeScale, Is.EqualTo(0.3333).Within(0.001));
        Assert.That(hero.GetFixedWeapon()!.GetFireInterval(), Is.EqualTo(interval / 1.3f).Within(0.005), "a fifth by the fever, a tenth by the relic");
        arena.Game.Step(1.2);
        Assert.That(arena.Game.Runtime.Clock.TimeScale, Is.EqualTo(1));
        hero.SetMoveInput(Vector3.UnitY);
        arena.Game.Step(0.1);
        Assert.That(hero.GetVelocity().Length(), Is.EqualTo(speed * 1.2f).Within(0.01));
        Assert.That(Strengths().Zip(before, (now, then) => now / then), Is.EqualTo(new[] { 1.3f, 1.1f, 1.5f }).Within(0.01), "hits, range, dodging");

        arena.Game.RunUntil(() => hero.Fever.GetGaugeRatio() < 3 / 7f, 8);
        hero.Fever.StoreGauge();
        Assert.That(hero.Fever.IsInFever(), Is.False);
        Assert.That(DataBase.Current.GetDungeon().GetHero().GetFever(), Is.EqualTo(6429).Within(60));

        float[] Strengths() => [hero.GetFixedWeapon()!.GetDamage(hero), hero.GetFixedWeapon()!.GetRange(), hero.GetEvadeChance()];
    }

    [Test]
    public void Throws_and_shots_heat_the_hero_up_as_fast_as_his_talents_say()
    {
        using var arena = new Arena(movingWeapon: 0);
        Play(arena, hero: 6, star: 5);
        var run = DataBase.Current.GetDungeon().GetHero();
        var (thrown, shot) = (Heat(arena.Hero.GetThrowWeapon()!), Heat(arena.Hero.GetFixedWeapon()!));
        arena.Hero.Throw();
        Assert.That(run.GetFever(), Is.EqualTo(thrown).Within(1));
        arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Game.RunUntil(() => run.GetFever() > thrown + 1, 5);
        Assert.That(run.GetFever(), Is.EqualTo(thrown + shot).Within(2));

        float Heat(AWeapon weapon) => arena.Hero.Stats.GetStat(
            StatsSecondaryType.FeverCumulate, DataBase.Current.Tables.FindWeaponNew(weapon.GetId()).CumulateFever);
    }

    [Test]
    public void The_hand_needs_a_moment_between_two_throws()
    {
        using var arena = new Arena();
        arena.Hero.Throw();
        arena.Hero.Throw();
        var left = DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo();
        arena.Game.Step(1.1);
        arena.Hero.Throw();
        Assert.That((left, DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo()), Is.EqualTo((2, 1)));
        Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.UseThrow, 0), Is.EqualTo(2), "quests ask for it");
    }

    [Test]
    public void A_grenade_lands_on_whoever_is_nearest_or_ahead_as_far_as_he_throws()
    {
        using var arena = new Arena();
        Assert.That(Throw(), Is.EqualTo(arena.Hero.GetThrowWeapon()!.GetRange()).Within(0.3));
        arena.PlaceReadyMonster(Dummy, new Vector3(0, 4, 0));
        arena.PlaceReadyMonster(Dummy, new Vector3(2.5f, 0, 0));
        arena.Game.Step(1);
        Assert.That(Throw(), Is.EqualTo(2.5f).Within(0.3));

        float Throw()
        {
            arena.Hero.Throw();
            var (grenade, way) = (arena.Game.Find<AProjectileParabola>()!, 0f);
            while (grenade.IsActive())
            {
                way = grenade.Transform.Position.X;
                arena.Game.Step();
            }
            return way;
        }
    }

    [Test]
    public void Weapons_are_as_strong_in_a_run_as_they_were_made_at_home()
    {
        using var arena = new Arena();
        var (lobby, rank) = (DataBase.Current.GetLobby(), DataBase.Current.GetOperationRank());
        lobby.GetInventory().AddItem(2101, 1);
        lobby.GetInventory().FindItem(2101).SetLevel(4);
        rank.LevelUp();
        rank.LevelUp();
        var before = Damages();
        arena.Game.Run(arena.Hero.SetUp(DataBase.Current.GetDungeon().GetHero()));
        Assert.That((arena.Hero.GetFixedWeapon()!.GetLevel(), arena.Hero.GetThrowWeapon()!.GetLevel()), Is.EqualTo((4, rank.GetLevel())));
        Assert.That(Damages().Zip(before, (now, then) => now > then), Is.All.True);

        List<float> Damages() => [.. new[] { arena.Hero.GetFixedWeapon()!, arena.Hero.GetThrowWeapon()! }.Select(weapon => weapon.GetDamage(arena.Hero))];
    }

    [Test]
    public void Some_reloads_take_no_time()
    {
        using var arena = new Arena(movingWeapon: 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        var (gun, slow, all) = (arena.Hero.GetFixedWeapon()!, 0, 0);
        gun.OnReload += _ => slow++;
        for (var i = 0; i < 300 * 60; i++)
        {
            dummy.SetHealth(1e9f, 1e9f, 0);
            var rounds = gun.GetMagazine().SetRounds(Math.Min(gun.GetMagazine().GetRounds(), 1));
            arena.Game.Step();
            all += gun.GetMagazine().GetRounds() > rounds ? 1 : 0;
        }
        Assert.That(1 - ((float)slow / all), Is.EqualTo(0.15f).Within(0.07f), $"{slow} of {all} were slow");
    }

    [TestCase(3, true, false)]
    [TestCase(9, true, true)]
    [TestCase(3, false, false)]   // a monster below the ground cannot be hit from anywhere, so no step would help
    public void The_range_ring_lights_up_for_who_stands_where_he_reaches_nobody(float distance, bool canBeHit, bool isLit)
    {
        using var arena = new Arena();
        var ring = arena.Hero.area.Get<RingRenderer>()!;
        var calm = ring.Width;
        arena.PlaceReadyMonster(Dummy, new Vector3(distance, 0, 0)).AbleTarget(canBeHit);
        arena.Hero.NoDamage = false;
        arena.Game.Step(1.5);
        Assert.That(ring.Width > calm, Is.EqualTo(isLit));
        arena.Hero.SetMoveInput(Vector3.UnitY);
        arena.Game.Step(0.5);
        Assert.That(ring.Width, Is.EqualTo(calm), "he is on his way");
    }

    [Test]
    public void The_range_ring_reaches_as_far_as_the_longer_weapon()
    {
        using var arena = new Arena(movingWeapon: 1101, fixedWeapon: 2101);
        Assert.That(arena.Hero.area.Transform.LocalScale.X, Is.EqualTo(6));
        Assert.That(arena.Hero.GetMovingWeapon()!.GetRange(), Is.EqualTo(4));
    }

    [Test]
    public void A_fever_waits_for_the_end_of_a_pause()
    {
        using var arena = new Arena();
        Play(arena, hero: 1, star: 1);
        arena.Hero.Fever.AddCumulate(15000);
        arena.Game.Step();
        arena.Game.Runtime.Clock.TimeScale = 0;
        arena.Game.Step(1);
        Assert.That((arena.Hero.Fever.IsInFever(), arena.Game.Runtime.Clock.TimeScale), Is.EqualTo((false, 0f)));
        arena.Game.Runtime.Clock.TimeScale = 1;
        arena.Game.RunUntil(arena.Hero.Fever.IsInFever, 1);
    }

    [Test]
    public void A_fever_right_after_another_leaves_the_camera_where_it_was()
    {
        using var arena = new Arena();
        Play(arena, hero: 1, star: 1);
        var (fever, camera) = (arena.Hero.Fever, arena.Hero.GetCamera()!);
        var size = camera.GetOrthographicSize();
        for (var room = 0; room < 2; room++)
        {
            fever.StoreGauge();
            fever.AddCumulate(15000);
            arena.Game.RunUntil(fever.IsInFever, 2);
        }
        arena.Game.Step(3);
        Assert.That(camera.GetOrthographicSize(), Is.EqualTo(size).Within(0.01));
    }

    [TestCase(0.2, Description = "while all is slow")]
    [TestCase(1.1, Description = "while the camera goes back")]
    public void A_fever_leaves_a_window_that_has_changed_its_shape_with_the_view_that_belongs_to_it(double seconds)
    {
        using var arena = new Arena();
        Play(arena, hero: 1, star: 1);
        var camera = arena.Hero.GetCamera()!;
        arena.Hero.Fever.AddCumulate(15000);
        arena.Game.RunUntil(arena.Hero.Fever.IsInFever, 2);
        arena.Game.Step(seconds);
        arena.Game.Runtime.Screen.SetWindow(90, 160);
        arena.Game.Step(3);
        Assert.That(camera.GetOrthographicSize(), Is.EqualTo(camera.GetDefaultOrthographicSize()).Within(0.01));
    }

    private static void Play(Arena arena, int hero, int star)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.SelectedHeroId, hero);
        DataBase.Current.GetLobby().GetHeroDatas().GetHero(hero).SetStar(star);
        DataBase.Current.GetDungeon().GetHero().SetId(hero);
        arena.Game.Run(arena.Hero.SetUp(DataBase.Current.GetDungeon().GetHero()));
    }
}
