using AutoPlayer;
using Engine.Input;
using Game.Play;
using Game.Tests.Data;

namespace Game.Tests.Start;

/// <summary>
/// Starts the game again and again while the connection is slow, cut or refused, the makers' settings are damaged and the player presses whatever he
/// sees. As soon as the connection is back he must come to his game, unless he has chosen to leave, and find all that he had done.
/// </summary>
[Category("Slow")]
public sealed class RandomStartTests
{
    private const double TroubleSec = 45;
    private const double PatienceSec = 300;

    private static readonly string[] remoteSettings = ["", "{", "[]", """{ "MIN_VERSION": true }""", """{ "MIN_VERSION": "x.y" }""", """{ "MIN_VERSION": null }""", """{ "MIN_VERSION": "0.1" }"""];

    private static IEnumerable<int> Seeds => Enumerable.Range(1, TestRun.IsLong ? 20 : 1);

    [TestCaseSource(nameof(Seeds))]
    public void Whatever_goes_wrong_at_the_title_the_player_comes_to_his_game(int seed)
    {
        var (random, story) = (new Random(seed), new Story());
        var folder = new TemporaryFolder();
        for (var (start, progress) = (0, 0); start < (TestRun.IsLong ? 40 : 8); start++)
        {
            story.Add($"\nstart {start}");
            folder.Write("remote.json", remoteSettings[random.Next(remoteSettings.Length)]);
            var rest = (TemporaryFolder?)null;
            using (var game = new LaunchedGame(folder.Path, hasAgreed: start > 0 || random.Next(2) == 0, utcStart: new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddHours(start)))
            {
                Start(game, random, story);
                game.ForgetErrors("[FirebaseRemoteConfigHelper] Fetch failed");   // the game logs this error, but does not show it to the player
                if (game.Errors.Count > 0 || !(HasArrived(game) || game.Runtime.Application.WantsToQuit))
                    Assert.Fail($"seed {seed}, start {start}: {(game.Errors.Count > 0 ? game.Errors[0] : $"stuck in {game.Mode} {game.Views.GetTopPopup()}")}\nbefore: {story}");
                if (HasArrived(game))
                {
                    var records = DataBase.Current.GetRecord();
                    Assert.That(records.GetRecord(RecordType.Walk, 0), Is.EqualTo(progress), $"seed {seed}, start {start}, before: {story}");
                    records.SetRecord(RecordType.Walk, progress = start + 1);
                    DataBase.Current.SaveNow();
                    game.Step(random.NextDouble() * 3);
                }
                if (random.Next(3) == 0)
                {
                    story.Add("power cut");
                    rest = PowerCut.Copy(folder.Path);
                }
            }
            if (rest == null)
                continue;
            folder.Dispose();
            folder = rest;
        }
        folder.Dispose();
    }

    private static bool HasArrived(LaunchedGame game) => game.IsIn<DungeonMode>() || game.IsIn<LobbyMode>();

    private static void Start(LaunchedGame game, Random random, Story story)
    {
        while (game.Runtime.Clock.RealTime < PatienceSec && !HasArrived(game) && !game.Runtime.Application.WantsToQuit)
        {
            var connection = game.Cloud.Connection;
            if (game.Runtime.Clock.RealTime > TroubleSec)
                (connection.IsCut, connection.DelaySec, connection.RefusalsLeft) = (false, 0, 0);
            else if (random.Next(4) == 0)
            {
                (connection.IsCut, connection.DelaySec, connection.RefusalsLeft) = (random.Next(3) == 0, random.Next(2) * random.NextDouble() * 25, random.Next(3) == 0 ? random.Next(1, 6) : 0);
                story.Add($"{game.Runtime.Clock.RealTime:0} s: {(connection.IsCut ? "cut" : $"answers after {connection.DelaySec:0.0} s, refuses {connection.RefusalsLeft}")}");
            }
            if (random.Next(3) == 0)
                Press(game, random, story);
            game.Step(random.NextDouble() * 2);
        }
    }

    private static void Press(LaunchedGame game, Random random, Story story)
    {
        var controls = TestGame.FindControls();
        if (controls.Count == 0 || random.Next(10) == 0)
        {
            game.Runtime.Input.Tap(Key.Escape);
            return;
        }
        var control = controls[random.Next(controls.Count)];
        story.Add($"{game.Runtime.Clock.RealTime:0} s: {control.Entity.GetInParents<UIObject>()?.GetType().Name}/{control.Entity.Name}");
        game.Tap(control);
    }
}
