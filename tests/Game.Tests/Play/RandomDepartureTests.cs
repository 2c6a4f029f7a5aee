using AutoPlayer;
using Engine.Input;
using Game.Play;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Changes between title, lobby and dungeons at random moments, with a player who has come far.</summary>
[Category("Slow")]
public sealed class RandomDepartureTests
{
    private const double PatienceSec = 60;

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 20 : 2);

    [TestCaseSource(nameof(Seeds))]
    public void Whoever_leaves_in_the_middle_of_anything_arrives(int seed)
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path, utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc));
        var (random, story) = (new Random(seed), new Story());
        Belongings.GrowRich(game, 2 + (seed * 13 % 50));
        game.RunUntil(game.IsIn<LobbyMode>);
        for (var trip = 0; trip < (TestRun.IsLong ? 60 : 15); trip++)
        {
            LookAround(game, random, story);
            var goesFighting = Leave(game, random, story);
            game.Step(0.5);
            for (var waited = 0.0; waited < PatienceSec && !HasArrived(game, goesFighting); waited += 0.25)
                game.Step(0.25);
            if (game.Errors.Count > 0 || !HasArrived(game, goesFighting))
                Assert.Fail($"seed {seed}, trip {trip}: {(game.Errors.Count > 0 ? game.Errors[0] : $"stuck in {game.Mode} {game.Mode?.GetCurrentPage()} {game.Views.GetTopPopup()}")}\nbefore: {story}");
        }
    }

    private static void LookAround(LaunchedGame game, Random random, Story story)
    {
        for (var steps = random.Next(1, 4); steps > 0 && game.Mode is LobbyMode lobby; steps--)
        {
            Action[] ways =
            [
                lobby.OpenBaseCampPage, lobby.OpenGearPage, lobby.OpenStorePage, lobby.OpenTowerPage, lobby.OpenRelicPage, lobby.OpenWorldMapPage, lobby.OpenSummonPage,
                lobby.OpenCurrentDungeonEntry, ShowNewDungeon, PressEscape,
            ];
            var way = ways[random.Next(ways.Length)];
            way();
            Stay(way.Method.Name);
        }
        if (game.Mode is DungeonMode)
            Stay("fight");

        void ShowNewDungeon() => game.Runtime.Settings.SetInt("NextDungeon", 1);
        void PressEscape() => game.Runtime.Input.Tap(Key.Escape);
        void Stay(string what)
        {
            var seconds = random.NextDouble() * (random.Next(3) == 0 ? 8 : 1.5);
            story.Add($"{what} for {seconds:0.0} s");
            game.Step(seconds);
        }
    }

    /// <summary>Sends the player somewhere else at random. Returns whether a run begins there.</summary>
    private static bool Leave(LaunchedGame game, Random random, Story story)
    {
        var data = DataBase.Current;
        var dungeons = data.Tables.GetRows<RowDungeon>().Where(row => !row.Lock).ToList();
        var dungeon = dungeons[random.Next(dungeons.Count)];
        var where = random.Next(5);
        story.Add(where switch { 0 => "to the title", 1 or 2 => "to the lobby", _ => $"to dungeon {dungeon.Id}" });
        if (where < 3)
        {
            data.ClearDungeonData();
            if (where == 0)
                game.Framework.GotoTitle();
            else
                game.Framework.GotoLobby();
            return false;
        }
        if (dungeon.IsRoguelike())
            data.StartRoguelikeRun();
        else
            data.StartDungeonRun(dungeon.Id, dungeon.StartStage);
        game.Framework.EnterDungeon();
        return true;
    }

    private static bool HasArrived(LaunchedGame game, bool isFighting) => isFighting ? game.IsIn<DungeonMode>() : game.IsIn<LobbyMode>();
}
