using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Damage;
using Game.Rooms.Guides;
using Game.Rooms.Monsters;
using Game.Rooms.Traps;
using Game.Tests.Fights;

namespace Game.Tests.Rooms;

public sealed class SpawnerTests
{
    [Test]
    public void Who_is_on_the_way_counts_as_alive_and_stays_away_when_the_room_is_over()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var spawner = Place(arena, new Vector3(4, 0, 0), delay: 2);
        spawner.OnRoomStart();
        arena.Game.Step(0.5);
        Assert.That((arena.Mode.GetLiveMonsterCount(), arena.Game.FindAll<AMonster>().Count), Is.EqualTo((1, 0)));
        spawner.OnRoomClear();
        arena.Game.Step(3);
        Assert.That((arena.Mode.GetLiveMonsterCount(), arena.Game.FindAll<AMonster>().Count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void A_wave_follows_when_the_last_one_is_wiped_out_or_its_time_is_up()
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var waves = arena.Game.Place(new AMonsterSpawnerProcessor());
        waves.steps = [.. new[] { 60f, 4, 60 }.Select((seconds, i) => new AMonsterSpawnerProcessor.Step { group = [PlaceGroup(arena, i)], nextSec = seconds })];
        arena.Game.Run(waves.RoomSetup());
        waves.OnRoomStart();
        Assert.That(CountAfter(1.5), Is.EqualTo(2));
        KillAll();
        Assert.That(CountAfter(2), Is.EqualTo(2), "the next two");
        Assert.That(CountAfter(4), Is.EqualTo(4), "the last two join them");
        KillAll();
        arena.Game.Step(1);
        Assert.That(arena.Mode.GetLiveMonsterCount(), Is.Zero, "nothing is left that would keep the room shut");

        int CountAfter(double seconds)
        {
            arena.Game.Step(seconds);
            return arena.Game.FindAll<AMonster>().Count(monster => monster.IsFighting());
        }

        void KillAll() => arena.Game.FindAll<AMonster>().ForEach(monster => monster.Hit(new() { Damage = 1e9f }));
    }

    [TestCase(101, 0)]
    [TestCase(191, 1)]
    public void Whoever_falls_counts_for_quests(int monsterId, int bosses)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        var records = DataBase.Current.GetRecord();
        var spawner = Place(arena, new Vector3(4, 0, 0), delay: 0);
        spawner.monsterId = monsterId;
        spawner.OnRoomStart();
        arena.Game.RunUntil(() => arena.Game.Find<AMonster>()?.IsTargetable() == true, 10);
        arena.Game.Find<AMonster>()!.Hit(new() { Damage = 1e9f });
        Assert.That((records.GetRecord(RecordType.KillMonster, 0), records.GetRecord(RecordType.KillBoss, 0)), Is.EqualTo((1, bosses)));
    }

    [TestCase(TrialType.STR, false, false)]
    [TestCase(TrialType.LUC, true, false)]
    [TestCase(TrialType.VIT, false, true)]
    public void Some_monsters_and_traps_of_the_tower_wait_for_a_trial(TrialType trial, bool hasMonster, bool hasTrap)
    {
        using var arena = new Arena(movingWeapon: 0, fixedWeapon: 0);
        DataBase.Current.StartRoguelikeRun();
        DataBase.Current.GetDungeon().GetRoguelike().SelectTrial(trial);
        var trap = arena.Game.Place(new ATrapLayer { trapLayer = 1 });
        arena.Game.Run(trap.RoomSetup());
        var spawner = new Entity("Spawner").Add(new AMonsterSpawner { monsterId = 101 });
        spawner.Entity.Add(new AMonsterSpawnerLayer { spawnerLayer = 1 });
        arena.Game.Runtime.Scenes.Persistent.Add(spawner.Entity);
        arena.Game.Run(spawner.RoomSetup());
        spawner.OnRoomStart();
        arena.Game.Step(2);
        Assert.That((arena.Mode.GetLiveMonsterCount() == 1, trap.Entity.ActiveSelf), Is.EqualTo((hasMonster, hasTrap)));
    }

    [Test]
    public void A_pause_brings_no_wave_no_round_and_no_dash()
    {
        using var room = new PlayedRoom("cake-biscuit-tin");
        var dashes = 0;
        room.Hero.OnDashCount += count => dashes = count;
        room.Mode.StartRoom();
        room.Game.Step(4);
        room.Hero.Dash(Vector3.UnitX);
        room.Game.RunUntil(() => room.Game.Find<ADamage>() != null, 10);
        room.Hero.GetFixedWeapon()!.GetMagazine().SetRounds(0);
        room.Hero.ReloadFixedWeapon();
        var before = Look();
        room.Game.Runtime.Clock.TimeScale = 0;
        room.Game.Step(60);
        Assert.That(Look(), Is.EqualTo(before));

        (int, int, int?, string) Look() => (room.Mode.GetLiveMonsterCount(), dashes, room.Hero.GetFixedWeapon()?.GetMagazine().GetRounds(),
            string.Join(' ', room.Game.FindAll<RigidActor2D>().Select(actor => actor.GetName() + actor.Transform.Position)));
    }

    [TestCase("mine-boss", 12, ExpectedResult = "weapon/bomb")]
    [TestCase("cheese-boss", 42, ExpectedResult = "fx/grape-bomb")]
    public string? Bombers_throw_what_their_world_has(string map, int dungeon)
    {
        using var room = new PlayedRoom(map, dungeon);
        var shot = room.Game.Runtime.Assets.TryBuild("MonsterDamage/Throw/goblin-bomber")!;
        return shot.FindChild("Look")!.Get<SpriteRenderer>()!.Sprite?.Name;
    }

    [Test]
    public void An_arrow_points_at_the_nearest_monster_when_none_is_to_be_seen()
    {
        using var room = new PlayedRoom("crypts-moat");
        room.Mode.StartRoom();
        room.Game.RunUntil(() => room.Game.FindAll<AMonster>().Count(monster => monster.IsFighting()) > 1, 10);
        var camera = room.Game.Find<AGameCamera>()!;
        camera.hold = true;
        camera.Transform.Position += new Vector3(100, 0, 0);
        room.Game.RunUntil(() => FindArrow() is { } arrow && MathF.Abs(arrow.rotate.Angle - AngleTo(FindNearest())) < 5, 2);
        camera.Transform.Position = FindNearest().Transform.Position;
        room.Game.Step(0.3);
        Assert.That(FindArrow(), Is.Null);

        AIndicator? FindArrow() => room.Game.FindAll<AIndicator>().SingleOrDefault();

        AMonster FindNearest() => room.Game.FindAll<AMonster>().Where(monster => monster.IsFighting())
            .MinBy(monster => Vector3.Distance(monster.Transform.Position, room.Hero.Transform.Position))!;

        float AngleTo(AMonster monster)
        {
            var way = monster.Transform.Position - room.Hero.Transform.Position;
            return MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        }
    }

    private static AMonsterSpawner Place(Arena arena, Vector3 place, float delay = 0)
    {
        var spawner = arena.Game.Place(new AMonsterSpawner { monsterId = 101, spawnDelay = delay, spawnRandomDelay = 0.2f });
        spawner.Transform.Position = place;
        arena.Game.Run(spawner.RoomSetup());
        return spawner;
    }

    private static AMonsterSpawnerGroup PlaceGroup(Arena arena, int wave)
    {
        var spawners = new[] { 1, -1 }.Select(side => Place(arena, new Vector3(5 + wave, 2 * side, 0))).ToList();
        var group = new Entity("Group");
        spawners.ForEach(spawner => spawner.Entity.SetParent(group));
        arena.Game.Runtime.Scenes.Persistent.Add(group);
        return group.Add(new AMonsterSpawnerGroup());
    }
}
