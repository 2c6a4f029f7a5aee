using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Projectiles;
using Game.Rooms.Giant;

namespace Game.Tests.Rooms;

public sealed class GiantTests
{
    private PlayedRoom room = null!;
    private ABoss5 giant = null!;

    [SetUp]
    public void Enter()
    {
        room = new PlayedRoom("heights-boss");
        giant = room.Game.FindAll<ABoss5>().Single();
        room.Mode.StartRoom();
    }

    [TearDown]
    public void Leave() => room.Dispose();

    [Test]
    public void Each_attack_comes_once_before_one_comes_again_and_breath_follows_the_quake()
    {
        room.Hero.NoDamage = true;
        var attacks = new List<ABoss5.GiantState>();
        room.Game.RunUntil(() =>
        {
            if (giant.State != ABoss5.GiantState.Spawn && (attacks.Count == 0 || attacks[^1] != giant.State))
                attacks.Add(giant.State);
            return attacks.Count == 4;
        }, 120);
        Assert.That(string.Join(' ', attacks), Is.AnyOf("Breath Stamp EarthQuake Breath", "Breath EarthQuake Breath Stamp"));
    }

    [Test]
    public void A_hand_comes_down_where_its_shadow_waits()
    {
        room.Hero.NoDamage = true;   // nothing hurts the hero until the right attack comes
        room.Game.RunUntil(() => giant.State == ABoss5.GiantState.Stamp, 90);
        room.Hero.NoDamage = false;
        room.PlaceHero(giant.Transform.Position + new Vector3(-2, -2, 0));
        var health = room.Hero.GetHp();
        room.Game.RunUntil(() => room.Hero.GetHp() < health, 8);
    }

    [TestCase(30)]
    [TestCase(144)]
    public void A_hand_follows_whoever_runs_for_two_seconds_on_every_display(int framesPerSec)
    {
        const float HoldFallAndRestSec = 1.3f;
        room.Game.RunUntil(() => giant.State != ABoss5.GiantState.Spawn, 20);
        var (clock, hand) = (room.Game.Runtime.Clock, room.Game.FindAll<ABoss5Hand>().First(one => one.isLeft));
        room.PlaceHero(giant.Transform.Position + new Vector3(9.3f, -3, 0));   // out of its reach
        var begin = clock.GameTime;
        var stamp = hand.Stamp(room.Hero.Transform, giant.GetWeapon(1)!, default);
        while (!stamp.IsCompleted)
        {
            room.Hero.SetMoveInput(Vector3.UnitX.Turned((float)(clock.GameTime - begin) * 90));
            room.Game.Runtime.RunFrame(1.0 / framesPerSec);
        }
        Assert.That(clock.GameTime - begin - HoldFallAndRestSec, Is.EqualTo(2).Within(0.1));
    }

    [Test]
    public void The_hero_is_seen_through_a_hand_that_is_before_him()
    {
        room.Hero.NoDamage = true;
        var hand = room.Game.FindAll<ABoss5Hand>()[0];
        room.PlaceHero(hand.Transform.Position);
        room.Game.Step(0.3);
        Assert.That(hand.sortingGroup.Alpha, Is.LessThan(0.6f));
        room.PlaceHero(hand.Transform.Position - new Vector3(0, 3, 0));
        room.Game.Step(0.3);
        Assert.That(hand.sortingGroup.Alpha, Is.EqualTo(1));
    }

    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool Its_breath_never_reaches_whoever_runs_from_wall_to_wall(bool runs)
    {
        room.Game.RunUntil(() => giant.State == ABoss5.GiantState.Breath, 20);
        room.PlaceHero(giant.Transform.Position + new Vector3(-8, -3, 0));
        var health = room.Hero.GetHp();
        room.Game.RunUntil(() => room.Game.FindAll<AProjectile>().Exists(fire => fire.IsActive()), 5);
        if (runs)
            room.Walk(Key.D, 4.2);
        else
            room.Game.Step(4.2);
        return room.Hero.GetHp() < health;
    }

    [Test]
    public void The_room_is_over_a_second_after_its_death()
    {
        giant.Hit(new HitInfo { Damage = 1e9f });
        Assert.That(giant.GetHp(), Is.GreaterThan(0), "it sleeps");
        room.Game.RunUntil(() => giant.State != ABoss5.GiantState.Spawn, 10);
        Assert.That(room.Mode.GetLiveMonsterCount(), Is.EqualTo(1));
        giant.Hit(new HitInfo { Damage = 1e9f, Weapon = room.Hero.GetFixedWeapon() });
        Assert.That((room.State, room.Game.Runtime.Clock.TimeScale), Is.EqualTo((RoomState.Ready, 0.3f)), "its end is shown in slow motion");
        room.Game.Step(1.5);
        Assert.That(room.State, Is.AnyOf(RoomState.Clear, RoomState.Finish));
        var counted = new[] { RecordType.KillBoss, RecordType.FixedWeaponKillMonster }.Select(record => DataBase.Current.GetRecord().GetRecord(record, 0));
        Assert.That(counted, Is.All.EqualTo(1), "quests ask for both");
    }

    [Test]
    public void Whoever_comes_back_finds_the_dead_giant_in_his_place()
    {
        var place = giant.Transform.Position;
        room.Game.RunUntil(() => giant.State != ABoss5.GiantState.Spawn, 10);
        giant.Hit(new HitInfo { Damage = 1e9f });
        room.Game.Step(3);
        room.Mode.FinishRoom();
        var here = room.Stage.GetPosX();
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(here - 1);
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(here);
        Assert.That(room.Game.Find<ABoss5>()?.Transform.Position, Is.EqualTo(place));
        Assert.That(room.Mode.GetLiveMonsterCount(), Is.Zero);
        room.Restart();
        Assert.That(room.Game.FindAll<ABoss5Hand>().TrueForAll(hand => hand.stamp.ActiveSelf), "his hands lie as they fell");
    }

    /// <summary>In the second world the giant beats the table in a steady rhythm.</summary>
    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool One_step_on_each_beat_is_enough(bool steps)
    {
        Leave();
        room = new PlayedRoom("sundae-boss");
        giant = room.Game.FindAll<ABoss5>().Single();
        room.Mode.StartRoom();
        room.Game.RunUntil(() => giant.State == ABoss5.GiantState.Stamp, 20);
        room.PlaceHero(giant.Transform.Position + new Vector3(-6, -2, 0));
        var health = room.Hero.GetHp();
        room.Game.RunUntil(() =>
        {
            var isMarked = room.Game.FindAll<AAim>().Exists(mark => Vector3.Distance(mark.Transform.Position, room.Hero.Transform.Position) < 1.5f);
            room.Game.Runtime.Input.Keys.Set(Key.D, steps && isMarked);
            return room.Hero.GetHp() < health || giant.State != ABoss5.GiantState.Stamp;
        }, 30);
        return room.Hero.GetHp() < health;
    }

    [TestCase("heights-boss", 1.8f, 10)]
    [TestCase("heights-boss", 2.2f, 10)]
    [TestCase("sundae-boss", 2.2f, 10)]
    public void Nobody_is_safe_in_a_corner(string map, float up, double atMostSeconds)
    {
        Leave();
        room = new PlayedRoom(map);
        giant = room.Game.FindAll<ABoss5>().Single();
        room.Mode.StartRoom();
        room.Game.RunUntil(() => giant.State != ABoss5.GiantState.Spawn, 20);
        room.PlaceHero(giant.Transform.Position + new Vector3(9, up, 0));
        var health = room.Hero.GetHp();
        room.Game.RunUntil(() => room.Hero.GetHp() < health, atMostSeconds);
    }

    /// <summary>The bangs hit the left and the right half of the table in turn.</summary>
    [TestCase(true, ExpectedResult = false)]
    [TestCase(false, ExpectedResult = true)]
    public bool Whoever_steps_over_the_middle_on_each_bang_is_never_hit(bool steps)
    {
        const float Beside = 0.7f;
        Leave();
        room = new PlayedRoom("sundae-boss");
        giant = room.Game.FindAll<ABoss5>().Single();
        room.Mode.StartRoom();
        room.Hero.NoDamage = true;   // nothing hurts the hero until the right attack comes
        room.Game.RunUntil(() => giant.State == ABoss5.GiantState.EarthQuake, 90);
        room.PlaceHero(giant.Transform.Position + new Vector3(Beside, -4, 0));
        room.Hero.NoDamage = false;
        var (health, sides, wasLeft) = (room.Hero.GetHp(), 0, (bool?)null);
        room.Game.RunUntil(() =>
        {
            var fresh = room.Game.FindAll<AAim>().Where(mark => mark.GetGauge() is > 0 and < 0.9f).Select(mark => mark.Transform.Position.X - giant.Transform.Position.X).ToList();
            var (here, isLeft) = (room.Hero.Transform.Position.X - giant.Transform.Position.X, fresh.Sum() < 0);
            sides += fresh.Count > 0 && isLeft != wasLeft ? 1 : 0;
            wasLeft = fresh.Count > 0 ? isLeft : wasLeft;
            room.Game.Runtime.Input.Keys.Set(Key.D, steps && fresh.Count > 0 && isLeft && here < Beside);
            room.Game.Runtime.Input.Keys.Set(Key.A, steps && fresh.Count > 0 && !isLeft && here > -Beside);
            return room.Hero.GetHp() < health || giant.State != ABoss5.GiantState.EarthQuake;
        }, 30);
        Assert.That(sides, steps ? Is.EqualTo(6) : Is.Positive);
        return room.Hero.GetHp() < health;
    }
}
