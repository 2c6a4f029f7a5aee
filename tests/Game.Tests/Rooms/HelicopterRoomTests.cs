using Engine.Input;
using Game.Rooms.Vehicles;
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
        room.PlaceHero(door.Transform.Position);
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode()!.GetCurrentPage() is PageHelicopter, 5);
        room.Game.RunUntil(() => room.Mode.GetRoomState() == RoomState.Start, 15);
        Assert.That(room.Hero.Entity.ActiveInHierarchy, Is.False, "he sits inside");

        room.Walk(Key.D, 12);
        var (middle, reach) = (helicopter.helicopterCollider.Transform.Position, helicopter.helicopterCollider.HalfWidth);
        Assert.That(helicopter.Transform.Position.X, Is.EqualTo(middle.X + reach).Within(0.1));

        room.KillAll();
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode()?.GetCurrentPage() is PageDungeonResult, 20);
        Assert.That(DataBase.Current.GetDungeon().IsFailed(), Is.False);
    }
}
