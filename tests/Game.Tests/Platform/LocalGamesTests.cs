using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;
using Game.Play;
using Game.Start.Title;
using Game.Tests.Play;

namespace Game.Tests.Platform;

/// <summary>Tests the platform's game service that testers get on their own machine.</summary>
public sealed class LocalGamesTests : LobbyTest
{
    [Test]
    public void A_tester_signs_in_and_finds_his_achievements_his_rank_and_his_save()
    {
        Data.GetRecord().AddRecord(RecordType.KillBoss, 1);
        GamesPanel.Toggle();
        Game.Step(0.1);
        Assert.That(Game.Runtime.ShowsInPanels("Nobody is signed in"));
        Assert.That(Game.Runtime.ShowsInPanels("kova.bosskill: 1"), Is.False);

        Game.Runtime.PressInPanel("Sign in", right: -200);
        Game.Runtime.Input.Type("pia");
        Game.Step(0.1);
        Game.Runtime.PressInPanel("Sign in");
        Data.GetRecord().AddRecord(RecordType.KillBoss, 2);
        PlatformLeaderboard.ReportScore(70);
        PlatformLeaderboard.ReportScore(60);
        var saves = new PlatformCloudSave(() => "S1", () => "S2", null);
        Assert.That(Game.Runtime.Run(saves.SaveAsync("{}", 1)));
        Game.Step(0.1);
        foreach (var line in new[] { "Signed in as pia", "sign-in: 1", "kova.bosskill: 3", "1. pia: 70" })
            Assert.That(Game.Runtime.ShowsInPanels(line), line);
        Assert.That(Game.Runtime.Run(saves.LoadAsync()).Json, Is.EqualTo("{}"));

        Game.Framework.GotoTitle();
        Game.RunUntil(() => Game.Mode is TitleMode);
        Game.RunUntil(() => Game.Mode is PlayMode);
        Assert.That((AuthService.IsPlayGamesLinked(), AuthService.IsAnonymous), Is.EqualTo((true, false)));
        Game.Runtime.PressInPanel("Sign out");
        Assert.That(PlatformServices.IsAuthenticated(), Is.False);
        GamesPanel.Toggle();
    }
}
