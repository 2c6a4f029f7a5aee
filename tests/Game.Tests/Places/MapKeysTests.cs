using Engine.Input;
using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap.Nodes;
using Game.Play;
using Game.Tests.Play;
using Game.Tests.Start;
using Game.UI.Lobby.Entry;

namespace Game.Tests.Places;

/// <summary>Uses the map with keys and a game pad, without a mouse.</summary>
[Category("Slow")]
public sealed class MapKeysTests
{
    private static readonly PadButton[] arrows = [PadButton.Left, PadButton.Right, PadButton.Up, PadButton.Down];

    [TestCase(1)]
    [TestCase(2)]
    public void The_game_pad_reaches_every_place_of_the_map(int world)
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        Belongings.GrowRich(game, dungeon: 20);
        game.LearnEverything();
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentWorld, world);
        game.RunUntil(game.IsIn<LobbyMode>);
        game.Step(5);
        game.Views.CloseAllPopups();
        game.Step(1);
        var (focus, places) = (game.Runtime.Interface.Focus, ((LobbyMode)game.Mode!).WorldMap!.Nodes.ToArray().Where(node => node is not AWorldMapFog).ToDictionary(node => node.Entity.Name));
        game.Press(PadButton.Up);   // the first press only shows the focus
        var next = new Queue<Element>([focus.Current!]);
        var reached = new HashSet<Element>(next);
        while (next.TryDequeue(out var from))
        {
            foreach (var arrow in arrows)
            {
                if (places.TryGetValue(from.Entity.Name, out var place))
                    place.GetGameCamera()!.worldCamera.FocusOn(place.Transform.Position);
                game.Step(0.1);
                focus.Set(from);
                game.Step(0.5);
                game.Press(arrow);
                if (focus.Current is { } to && reached.Add(to))
                    next.Enqueue(to);
            }
        }
        Assert.That(places.Keys.Except(reached.Select(one => one.Entity.Name)), Is.Empty);

        if (places.Values.OfType<AWorldMapDungeon>().FirstOrDefault() is not { } dungeon)
            return;   // the second world is still closed
        dungeon.GetGameCamera()!.worldCamera.FocusOn(dungeon.Transform.Position);
        game.Step(0.1);
        focus.Set(reached.First(one => one.Entity.Name == dungeon.Entity.Name));
        game.Step(0.5);
        game.Press(PadButton.South);
        Assert.That(game.Views.GetTopPopup(), Is.InstanceOf<UIPopupEnter>());
    }
}
