/*
 * Drags the dungeon list sideways with simulated input, lets it settle, and reads from the
 * player's record which dungeon it stopped at.
 */
using System.Numerics;
using Game.Tests.Data;
using Game.UI.Lobby.Dungeons;

namespace Game.Tests.UI;

public sealed class DungeonListTests
{
    [TestCase(-90, ExpectedResult = 2)]
    [TestCase(-40, ExpectedResult = 1, Description = "not far enough")]
    [TestCase(-900, ExpectedResult = 8)]
    public int The_list_comes_to_rest_on_a_dungeon_and_the_hero_goes_there(float way)
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        // Starts at dungeon 1, so a result of 2 means one step onward and 1 means that the list
        // went back.
        player.DataBase.GetRecord().SetRecord(RecordType.CurrentDungeon, 1);
        var game = player.Game;
        var list = game.PlaceView<UIDungeonList>();
        list.Entity.GetOrAdd<Engine.UI.Canvas>();
        list.Transform.Position = new Vector3(960, 540, 0);
        list.SetUp([1, 2, 3, 4, 5, 6, 7, 8]);
        game.Step();
        var from = TestGame.MiddleOf(list.scrollSnap);
        game.Runtime.Input.Press(from);
        // Twenty steps of 0.05 s make a drag of one second; for -90 each moves the pointer by
        // -4.5.
        for (var i = 1; i <= 20; i++)
        {
            game.Step(0.05);
            game.Runtime.Input.MoveTo(from + new Vector2(way * i / 20, 0));
        }
        game.Step(0.5);
        game.Runtime.Input.Release(from + new Vector2(way, 0));
        game.Step(3);
        return player.DataBase.GetRecord().GetRecord(RecordType.CurrentDungeon, 0);
    }
}
