using AutoPlayer;
using Engine.Input;
using Game.Platform.Accounts;
using Game.Play;
using Game.Rooms;
using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>
/// Random hands play the real game for a minute at a time. After each the computer must be able to play on. Now and then the game
/// ends and starts again, on another day. With even seeds the player has come far and owns much, and has heard no lesson.
/// </summary>
[Category("Slow")]
public sealed class RandomInputTests
{
    private const double HandsSec = 60;
    private const double PlayerSec = 90;
    private const double PatienceSec = 60;   // after this time without progress, the player closes what lies in his way
    private const double StuckSec = 600;
    private const double LongestStartSec = 1800;

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 10 : 2);

    [TestCaseSource(nameof(Seeds))]
    public void Whatever_is_pressed_the_game_can_be_played_on(int seed)
    {
        using var folder = new TemporaryFolder();
        var random = new Random(seed);
        var today = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        for (var (left, start) = (TestRun.IsLong ? 8 * 3600.0 : 200, 0); left > 0; start++)
        {
            left -= Play(folder.Path, (seed * 1000) + start, Math.Min(left, LongestStartSec), today);
            today = today.AddDays(random.Next(-3, 5));
        }
    }

    private static double Play(string folder, int seed, double seconds, DateTime today)
    {
        using var game = new LaunchedGame(folder, utcStart: today);
        var (runtime, player, hands) = (game.Runtime, new Player(game.Runtime, seed), new RandomHands(game.Runtime, seed));
        var (progress, progressAt, handsUntil, nextHands) = ("", 0.0, 0.0, PlayerSec);
        if (seed % 2000 == 0)
            Belongings.GrowRich(game, 10 + (seed / 1000 * 13 % 50));
        while (runtime.Clock.RealTime < seconds && !(runtime.Application.WantsToQuit && runtime.Application.IsReadyToEnd()))
        {
            var now = runtime.Clock.RealTime;
            if (now < handsUntil)
            {
                hands.Move();
                if (now + (1 / 30.0) >= handsUntil)
                {
                    hands.LetGo();
                    runtime.Scenes.Find<IdentityPanel>()?.Entity.Destroy();   // the panel stands in for a page outside the game, where the player would come back
                }
                progressAt = now;
            }
            else if (now - progressAt < PatienceSec || runtime.Clock.FrameNumber % 300 > 60)
            {
                player.Think();
            }
            else if (runtime.Clock.FrameNumber % 300 == 0)
            {
                runtime.Input.Tap(Key.Escape);
            }
            runtime.RunFrame(1 / 60.0);
            if (game.Errors.Count > 0)
                Assert.Fail($"seed {seed} after {now:0} s: {game.Errors[0]}\nbefore: {hands.Story}");
            if (runtime.Clock.FrameNumber % 30 != 0 || !DataBase.HasLoaded)
                continue;
            if ((FindLostWindow(game) ?? Belongings.FindNegative() ?? Blanks.Find(game)) is { } wrong)
                Assert.Fail($"seed {seed} after {now:0} s: {wrong}\nbefore: {hands.Story}");
            var next = Describe(game);
            if (next != progress)
            {
                (progress, progressAt) = (next, now);
                if (now > nextHands)
                    (handsUntil, nextHands) = (now + HandsSec, now + HandsSec + PlayerSec);
            }
            Assert.That(now - progressAt, Is.LessThan(StuckSec), $"seed {seed} after {now:0} s: stuck in {progress} {game.Views.GetTopPopup()}, {player.Doing}\nbefore: {hands.Story}");
        }
        return runtime.Clock.RealTime;
    }

    // Describes the progress of the game. The text changes as long as the player is not stuck.
    private static string Describe(LaunchedGame game)
    {
        var (record, items) = (DataBase.Current.GetRecord(), DataBase.Current.GetLobby().GetInventory());
        return $"{game.Mode} {game.Mode?.GetCurrentPage()} {(game.Mode as DungeonMode)?.GetRoomRoot()?.Entity.Scene?.Key} "
            + $"{record.GetRecord(RecordType.KillMonster, 0)} {record.GetRecord(RecordType.ClearRoom, 0)} {items.GetItemsInIdOrder().Sum(item => (long)item.GetAmount() + item.GetExp())}";
    }

    // Finds an open popup that the back key would not close.
    private static string? FindLostWindow(LaunchedGame game)
    {
        var open = game.Runtime.Scenes.FindAll<UIPopup>().Find(popup => popup.IsOpen());
        return (open == null) == game.Views.HasOpenPopup() ? $"{open} is open, and the top is {game.Views.GetTopPopup()}" : null;
    }
}
