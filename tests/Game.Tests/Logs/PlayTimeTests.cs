/*
 * Checks that the time played is told to the collector once, whether the player puts the game
 * away, ends it or loses it in a crash. PlayTimes reads it from the arrivals as seconds, level and
 * stage, of which the last two come from the context that Start sets.
 */
using Sdk.Logs;

namespace Game.Tests.Logs;

public sealed class PlayTimeTests
{
    private TemporaryFolder folder = null!;
    private LoggingGame game = null!;

    private IEnumerable<string> PlayTimes => game.Collector.Arrivals.Where(arrival => arrival.Name == "playtime")
        .Select(arrival => $"{arrival.Fields["play_time"]} {arrival.Fields["level"]} {arrival.Fields["current_stage_id"]}");

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        game = new LoggingGame(folder.Path);
        game.Initialize();
        QelCommonLog.SetPlayerContext(4, "1_3");
    }

    [TearDown]
    public void End()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Test]
    public void It_is_told_when_the_player_puts_the_game_away()
    {
        // These 95 seconds and 5 of the long frame make the 100 below. The 600 seconds spent
        // paused add nothing.
        game.Step(95);
        game.Runtime.RunFrame(12);   // a frame of 12 seconds on a busy machine, of which only 5 count
        game.Runtime.Application.SetPaused(true);
        game.Step(600);
        Assert.That(PlayTimes, Is.EqualTo(new[] { "100 4 1_3" }));
        game.Runtime.Application.SetPaused(false);
        game.Runtime.RunFrame(600);
        Assert.That(QelCommonLog.Runner!.PlayTimeSec, Is.Zero, "the time in between is not played");
        game.Step(20);
        game.Runtime.Application.SetPaused(true);
        game.Quit();
        Assert.That(PlayTimes, Is.EqualTo(new[] { "100 4 1_3", "20 4 1_3" }), "not again at the end");
    }

    [Test]
    public void The_end_sends_it_while_there_are_frames()
    {
        game.Step(20);
        // Called for its effect: the question alone makes the game send the play time. The 3
        // seconds after it are not added, and Quit tells nothing more.
        game.Runtime.Application.IsReadyToEnd();
        game.Step(3);   // until the save has been uploaded
        game.Quit();
        Assert.That(PlayTimes, Is.EqualTo(new[] { "20 4 1_3" }));
    }

    [Test]
    public void After_a_crash_the_next_start_tells_it()
    {
        game.Step(70);
        // Disposing without Quit stands for the crash. Of the 70 seconds 60 were kept in the
        // folder, and the next game reports those.
        game.Dispose();
        game = new LoggingGame(folder.Path);
        game.Initialize();
        Assert.That(game.Runtime.Settings.Has("qel_cl_playtime_pending_level"), Is.False, "so that it is told once");
        game.Step(31);
        Assert.That(PlayTimes, Is.EqualTo(new[] { "60 4 1_3" }));
    }
}
