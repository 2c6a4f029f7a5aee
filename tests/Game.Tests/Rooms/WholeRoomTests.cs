using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Closes the game in cleared rooms. At the next start everything must be as the player has left it.</summary>
public sealed class WholeRoomTests
{
    private const int Gun = 2104;

    [TestCaseSource(nameof(Maps))]
    public void A_room_that_is_over_is_the_same_after_a_restart(string map)
    {
        using var room = new PlayedRoom(map);
        room.Stage.GetCurrentRoom().DisablePig();   // a pig would go on losing gold
        room.Mode.Rooms.EndVisit();   // and one may be on its way already
        if (room.Stage.GetCurrentRoom().GetRoomType().HasFight())
        {
            room.Mode.StartRoom();
            room.KillAll();
        }
        var place = room.Mode.GetRoomRoot()!.GetStartPosition();
        room.PlaceHero(place);
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = room.Hero.GetHp() / 2 });
        room.Hero.Fever.AddCumulate(5000);
        room.Mode.SpawnItem(0, Gun, 1, place, place);
        room.Game.Step(5);
        AssertRestartChangesNothing("cleared");
        if (!room.Mode.IsOver)
            room.Mode.FinishRoom();
        room.Game.Step(1);
        AssertRestartChangesNothing("finished");

        void AssertRestartChangesNothing(string state)
        {
            var before = RoomPicture.Take(room.Game, room.Mode);
            room.Restart();
            Assert.That(RoomPicture.Take(room.Game, room.Mode), Is.EqualTo(before), state);
        }
    }

    /// <summary>The camera stops at the edge of the room, so nobody could read words beyond it.</summary>
    [TestCaseSource(nameof(Maps))]
    public void All_words_in_a_room_can_be_read(string map)
    {
        using var room = new PlayedRoom(map);
        var edge = room.Game.Find<ACameraCollider>()!;
        var seen = Rect.Around(new Vector2(edge.GetPosition().X, edge.GetPosition().Y), new Vector2(edge.sizeX, edge.sizeY));
        Assert.That(room.Game.FindAll<TextRenderer>().Where(text => text.Text.Length > 0 && !(seen.Contains(text.Bounds.Min) && seen.Contains(text.Bounds.Max))).Select(text => text.Text), Is.Empty);
    }

    /// <summary>The rooms to test: one of each type, and all in the long tests.</summary>
    private static IEnumerable<string> Maps() => Directory.EnumerateFiles(Path.Combine(new RuntimeOptions().ContentFolder, "rooms"), "*.tmx")
        .Select(TiledMap.Read)
        .Where(map => map.Properties.Has("dungeons"))
        .OrderBy(map => map.Name, StringComparer.Ordinal)
        .GroupBy(map => map.Properties.Text("RoomType"))
        .SelectMany(type => TestRun.IsLong ? type : type.Take(1))
        .Select(map => map.Name);
}
