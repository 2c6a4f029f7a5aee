using AutoPlayer;
using Game.Play;
using Game.Rooms;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Lets the computer play the real game and close it at any moment. At the next start the player must have everything that he had.</summary>
[Category("Slow")]
public sealed class ClosedGameTests
{
    private static IEnumerable<int> Seeds => TestRun.IsLong ? Enumerable.Range(1, 20) : [5];

    [TestCaseSource(nameof(Seeds))]
    public void Whoever_closes_the_game_finds_all_that_he_had(int seed)
    {
        using var folder = new TemporaryFolder();
        var random = new Random(seed);
        var (closed, doing) = ("", "");
        for (var start = 0; start < (TestRun.IsLong ? 60 : 4); start++)
        {
            using var game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddMinutes(start));
            game.RunUntil(() => DataBase.HasLoaded);
            if (start > 0)
                Assert.That(Describe(), Is.EqualTo(closed), $"seed {seed}, start {start}, closed while it {doing}");
            if (start == 0 && seed % 2 == 1)
                Belongings.GrowRich(game, 3 + (seed * 13 % 50));
            var player = new Player(game.Runtime, (seed * 1000) + start);
            for (var frames = random.Next(60, TestRun.IsLong ? 5000 : 2000); frames > 0; frames--)
            {
                player.Think();
                game.Runtime.RunFrame(1 / 30.0);
            }
            doing = $"{player.Doing} in {game.Mode?.GetCurrentPage()} {game.Views.GetTopPopup()}";
            game.Runtime.Application.End();
            closed = Describe();
        }
    }

    /// <summary>The player closes the game after a room or two each time, also in his first dungeon and during lessons.</summary>
    [TestCaseSource(nameof(Seeds))]
    public void Whoever_plays_a_little_at_a_time_gets_on_as_well(int seed)
    {
        using var folder = new TemporaryFolder();
        var (random, story, played) = (new Random(seed), new Story(), 0.0);
        for (var (start, top) = (0, 0); top < (TestRun.IsLong ? 5 : 1); start++)
        {
            using var game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddHours(start));
            var player = new Player(game.Runtime, (seed * 1000) + start);
            for (var left = random.Next(10, 200); game.Runtime.Clock.RealTime < left; game.Runtime.RunFrame(1 / 30.0))
                player.Think();
            played += game.Runtime.Clock.RealTime;
            top = DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0);
            story.Add($"start {start}, {game.Runtime.Clock.RealTime:0} s, dungeon {top + 1}: {player.Doing} in {game.Mode?.GetCurrentPage()} {(game.Mode as DungeonMode)?.GetRoomRoot()?.Entity.Scene?.Key} {game.Views.GetTopPopup()}");
            Assert.That(played, Is.LessThan((top + 1) * 3600), $"seed {seed}: {story}");
        }
    }

    // Describes what the player has. Of a run it is what the save holds, because a fight starts again from its beginning.
    private static string Describe()
    {
        var (home, run) = (DataBase.Current.GetLobby().GetInventory(), new InventoryDataWrapper(DataBase.Current.GetDungeon().FindStored()?.inventory));
        return $"home {List(home)}\nrun {List(run)}";

        static string List(InventoryDataWrapper items) => string.Join(' ', items.GetItemsInIdOrder().OrderBy(item => item.GetUid())
            .Select(item => $"{item.GetId()}:{item.GetAmount()}:{item.GetExp()}:{item.GetStar()}"));
    }
}
