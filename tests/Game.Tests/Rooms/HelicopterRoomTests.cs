using System.Numerics;
using Engine.Input;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Rooms;
using Game.Rooms.Vehicles;
using Game.UI.Battle;
using Game.UI.Pages;

namespace Game.Tests.Rooms;

public sealed class HelicopterRoomTests
{
    [Test]
    public void The_hero_gets_in_flies_within_bounds_and_ends_the_dungeon()
    {
        using var room = new PlayedRoom("runs-sky");
        var door = room.Game.FindAll<AHelicopterInteractor>().Single();
        var helicopter = room.Game.FindAll<AHelicopterPlayer>().Single();
        DataBase.Current.GetDungeon().GetInventory().AddItem(ItemIds.Potion, 1);
        room.PlaceHero(door.Transform.Position);
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode()!.GetCurrentPage() is PageHelicopter, 5);
        var screen = room.Game.Framework.GetUIManager().FindPage<UIPageDungeon>()!;
        Assert.That(screen.Entity.ActiveInHierarchy, Is.False, "nobody steers him while he gets in");
        room.Game.RunUntil(() => room.Mode.GetRoomState() == RoomState.Start, 15);
        Assert.That(room.Hero.Entity.ActiveInHierarchy, Is.False, "he sits inside");
        var (seen, shown) = (room.Game.Find<AGameCamera>()!.Transform.Position, room.Game.Find<ACameraFocus>()!.Transform.Position - Vector3.UnitY);
        Assert.That(Vector3.Distance(seen, shown), Is.LessThan(0.2), "the player still sees what lies ahead");
        screen.UseRightHandLayout();
        foreach (var part in (UIObject[])[screen.leftHand, screen.rightHand, screen.Potion])
            Assert.That(part.Entity.ActiveInHierarchy, Is.False, "there is nobody who could dash or drink");

        room.Walk(Key.D, 12);
        var (middle, reach) = (helicopter.helicopterCollider.Transform.Position, helicopter.helicopterCollider.HalfWidth);
        Assert.That(helicopter.Transform.Position.X, Is.EqualTo(middle.X + reach).Within(0.1));

        room.KillAll();
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode()?.GetCurrentPage() is PageDungeonResult, 20);
        Assert.That(DataBase.Current.GetDungeon().IsFailed(), Is.False);
    }

    [TestCase("runs-sky", 701)]
    [TestCase("runs-sky", 702)]
    [TestCase("runs-lake", 703)]
    [TestCase("runs-lake", 704)]
    public void Where_it_hovers_it_hits_whoever_comes_near_on_any_side(string map, int dungeon)
    {
        const float Health = 1000000;
        using var room = new PlayedRoom(map, dungeon);
        var helicopter = room.Game.FindAll<AHelicopterPlayer>().Single();
        room.PlaceHero(room.Game.FindAll<AHelicopterInteractor>().Single().Transform.Position);
        room.Game.RunUntil(() => room.Mode.GetRoomState() == RoomState.Start, 20);
        room.Game.RunUntil(() => DataBase.Current.GetRecord().GetRecord(RecordType.KillMonster, 0) > 0, 5);   // the gun reaches the first monster without any steering
        foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, -Vector3.UnitY])
        {
            var monster = room.Game.FindAll<AMonster>().First(one => one.IsTargetable());
            monster.SetHealth(Health, Health, 0);
            room.Game.RunUntil(
                () =>
                {
                    monster.Transform.Position = helicopter.Transform.Position + (2 * side);
                    return monster.GetHp() < Health;
                },
                6);
        }
    }

    [Test]
    public void The_helicopter_draws_fire_and_keeps_its_passenger_over_walls()
    {
        using var room = new PlayedRoom("runs-sky");
        var helicopter = room.Game.FindAll<AHelicopterPlayer>().Single();
        room.PlaceHero(room.Game.FindAll<AHelicopterInteractor>().Single().Transform.Position);
        room.Game.RunUntil(() => room.Mode.GetRoomState() == RoomState.Start, 20);
        AMonster? monster = null;
        room.Game.RunUntil(() => (monster = room.Game.FindAll<AMonster>().FirstOrDefault(one => one.IsTargetable())) != null, 20);
        monster!.SetHealth(1e9f, 1e9f, 0);
        monster.Hit(new HitInfo { Attacker = helicopter, Damage = 1, Direction = Vector3.UnitX });
        Assert.That(monster.GetTarget(), Is.EqualTo(helicopter));
        room.Game.RunUntil(() => monster.State == MonsterState.Fire, 20);
        var magazine = helicopter.GetCurrentWeapon()!.GetMagazine();
        magazine.SetRounds(0);
        room.Game.RunUntil(() => magazine.GetRounds() > 0, 20);

        var middle = room.Mode.GetRoomRoot()!.Transform.Position;
        for (var i = 0; i < 90; i++)
        {
            helicopter.Transform.Position = middle + new Vector3(-7.75f, -5, 0);
            room.Game.Step();
        }
        Assert.That(room.Hero.Transform.LocalPosition, Is.EqualTo(Vector3.Zero));
    }
}
