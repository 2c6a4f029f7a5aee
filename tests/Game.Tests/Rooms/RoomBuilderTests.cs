using System.Numerics;
using Engine.Maps;
using Game.Rooms.Building;

namespace Game.Tests.Rooms;

public sealed class RoomBuilderTests
{
    [Test]
    public void Every_room_loads_and_a_walker_gets_from_its_start_to_every_door()
    {
        using var game = new TestGame();
        RoomScenes.Register(() => default);
        var names = game.Runtime.Assets.SceneKeys.Where(key => !key.EndsWith("/design", StringComparison.Ordinal)).ToList();
        Assert.That(names, Has.Count.GreaterThanOrEqualTo(170));
        foreach (var name in names)
        {
            var scenes = new[] { game.Run(game.Runtime.Scenes.Load(name)), game.Run(game.Runtime.Scenes.Load(name + "/design")) };
            Assert.That(scenes.Select(scene => scene.Roots.Count), Is.All.EqualTo(1), name);
            game.Step();
            Assert.That(FindBlockedDoors(game, name), Is.Empty, name);
            foreach (var scene in scenes)
                game.Runtime.Scenes.Unload(scene);
        }
    }

    private static List<string> FindBlockedDoors(TestGame game, string room)
    {
        var map = TiledMap.Read(Path.Combine(game.Runtime.Assets.ContentFolder, "rooms", room + ".tmx"));
        var start = map.Objects.Single(thing => thing.Class == "AStartPosition").Position;
        var way = new List<Vector2>();
        return [.. map.Objects.Where(thing => thing.Class == "ADoor")
            .Where(door => !game.Runtime.Navigation.FindPath(start, door.Position + (Vector2.Normalize(start - door.Position) * 0.9f), way))
            .Select(door => door.Properties.Text("doorType"))];
    }
}
