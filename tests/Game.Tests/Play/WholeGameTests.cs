using Game.Play;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>The computer plays with keys and taps alone, from the first start on.</summary>
public sealed class WholeGameTests
{
    private static readonly int Games = Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") == null ? 1 : 100;

    /// <summary>To the third dungeon, as a new player does on the first evening; in the long tests past the Wax King.</summary>
    [Test, Category("Slow")]
    public void A_new_player_gets_ever_further()
    {
        var goal = Games == 1 ? 2 : 6;
        for (var seed = 1; seed <= Games; seed++)
        {
            using var folder = new TemporaryFolder();
            using var game = new LaunchedGame(folder.Path);
            var player = new AutoPlayer.Player(game.Runtime, seed);
            var (sinceRoom, room) = (0.0, "");
            while (!DataBase.HasLoaded || DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) < goal)
            {
                player.Think();
                game.Step(1 / 60.0);
                var place = $"{game.Mode?.GetType().Name} {(game.Mode as DungeonMode)?.GetRoomRoot()?.Entity.Name}";
                (sinceRoom, room) = place == room ? (sinceRoom + (1 / 60.0), room) : (0, place);
                Assert.That(sinceRoom, Is.LessThan(300), $"seed {seed}: stuck in {room}, {player.Doing}");
                Assert.That(game.Runtime.Clock.RealTime, Is.LessThan(goal * 1800), $"seed {seed}: {goal} dungeons take too long");
            }
        }
    }
}
