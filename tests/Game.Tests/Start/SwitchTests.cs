using Game.Play;
using Game.Start.Title;

namespace Game.Tests.Start;

/// <summary>Changes between the game's real modes again and again.</summary>
[Category("Slow")]
public sealed class SwitchTests
{
    private const int Rounds = 34;   // each round enters three modes

    [Test]
    public void A_hundred_changes_of_title_dungeon_and_lobby_leave_nothing_behind()
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        void Round()
        {
            game.RunUntil(() => game.Mode is DungeonMode && game.Runtime.Scenes.Find<UIJoystick>() != null);
            game.Framework.GotoLobby();
            game.RunUntil(() => game.Mode is LobbyMode);
            game.Step(0.5);
            game.Framework.GotoTitle();
            game.RunUntil(() => game.Mode is TitleMode);
        }

        game.Step(25);   // the first start waits for a while for the service that knows where the player comes from
        Round();
        Round();
        var before = Count(game);
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        for (var round = 0; round < Rounds; round++)
            Round();

        Assert.That(Count(game), Is.EqualTo(before));
        Assert.That(GC.GetTotalMemory(forceFullCollection: true) - memory, Is.LessThan(1_000_000));
    }

    private static (int Components, int Scenes, int Routines) Count(LaunchedGame game) => (
        game.Runtime.Scenes.FindAll<Component>(includeInactive: true).Count,
        game.Runtime.Scenes.Loaded.Count,
        game.Runtime.Routines.WaitingCount);
}
