using System.Numerics;
using Engine.Maps;
using Game.Fights.Effects;
using Game.Rooms;
using Game.Rooms.Building;
using Game.Rooms.Doors;
using Game.Rooms.Parts;

namespace Game.Tests.Rooms;

public sealed class RoomBuilderTests
{
    [Test]
    public void Every_room_loads_and_a_walker_gets_from_its_start_to_every_door()
    {
        using var game = new TestGame();
        SceneryMoves.Register(game.Runtime.Stirring);
        RoomScenes.Register(() => default);
        var names = game.Runtime.Assets.SceneKeys.Where(key => !key.EndsWith("/design", StringComparison.Ordinal)).ToList();
        Assert.That(names, Has.Count.GreaterThanOrEqualTo(170));
        foreach (var name in names)
        {
            var scenes = new[] { game.Run(game.Runtime.Scenes.Load(name)), game.Run(game.Runtime.Scenes.Load(name + "/design")) };
            Assert.That(scenes.Select(scene => scene.Roots.Count), Is.All.EqualTo(1), name);
            game.Step();
            Assert.That(FindBlockedDoors(game), Is.Empty, name);
            foreach (var scene in scenes)
                game.Runtime.Scenes.Unload(scene);
        }
    }

    [TestCase("crypts-nave", 1, "crypt")]
    [TestCase("crypts-baths", 3, "laundry", Description = "a place of its own in the area")]
    [TestCase("tutorial-2-first-shots", 1, "blossom", Description = "a place that the room itself names")]
    [TestCase("crypts-nave", 31, "cake")]
    [TestCase("cake-boss", 0, "icing", Description = "nobody plays: as in its first dungeon")]
    [TestCase("tower-floors-2-7", 900, "tower", Description = "lies in no area")]
    public void A_room_looks_like_the_area_in_which_it_is_played(string room, int dungeon, string theme)
    {
        using var game = new TestGame();
        var map = TiledMap.Read(Path.Combine(game.Runtime.Assets.ContentFolder, "rooms", room + ".tmx"));
        Assert.That(new RoomPlan(map, RunPlace.Of(dungeon)).Theme.Name, Is.EqualTo(theme));
    }

    [TestCase(2, ExpectedResult = 102)]
    [TestCase(6, ExpectedResult = 0, Description = "here the boss lives")]
    [TestCase(33, ExpectedResult = 1103, Description = "its relative on the breakfast table")]
    [TestCase(711, ExpectedResult = 0, Description = "a side run")]
    public int Each_dungeon_of_an_area_is_about_another_monster(int dungeon) => RunPlace.Of(dungeon).FindHost();

    [TestCase(33, ExpectedResult = 1103)]
    [TestCase(36, ExpectedResult = 1101, Description = "the boss comes only at the end")]
    public int A_spawner_can_leave_its_place_to_whom_the_dungeon_is_about(int dungeon) => RunPlace.Of(dungeon).ChooseMonster("600");

    [TestCase(9, ExpectedResult = 203)]
    [TestCase(38, ExpectedResult = 1104, Description = "somebody whom the player knows comes in its place")]
    [TestCase(39, ExpectedResult = 1203)]
    [TestCase(60, ExpectedResult = 1203)]
    public int In_the_second_world_one_monster_arrives_in_each_dungeon(int dungeon) => RunPlace.Of(dungeon).ChooseMonster("203");

    [TestCase(5, ExpectedResult = 0)]
    [TestCase(6, ExpectedResult = 191)]
    [TestCase(30, ExpectedResult = 7777)]
    [TestCase(42, ExpectedResult = 1291)]
    [TestCase(60, ExpectedResult = 7778)]
    [TestCase(711, ExpectedResult = 0)]
    public int The_last_dungeon_of_an_area_ends_with_its_boss(int dungeon) => RunPlace.Of(dungeon).FindBoss();

    [TestCase(1, "dungeon/shop-stand", "dungeon/shop-stand@crypt")]
    [TestCase(8, "dungeon/shop-stand", "dungeon/feast/shop-stand@waffle", Description = "the breakfast table has one for all")]
    [TestCase(8, "dungeon/torch", "dungeon/waffle/torch", Description = "and this area one of its own")]
    [TestCase(8, "pickup/gold", "pickup/gold")]
    public void Things_look_as_they_do_in_the_area(int area, string sprite, string shown)
    {
        using var game = new TestGame();
        Assert.That(RoomTheme.OfArea(area).NameOf(sprite), Is.EqualTo(shown));
    }

    private static List<DoorType> FindBlockedDoors(TestGame game)
    {
        var start = game.Find<AStartPosition>()!.Transform.Position.Flat();
        var way = new List<Vector2>();
        return [.. game.FindAll<ADoor>()
            .Where(door => !game.Runtime.Navigation.FindPath(start, door.GetEnterPosition().Flat(), way))
            .Select(door => door.GetDoorType())];
    }
}
