using Game.Platform.Games;
using Game.Stats;
using Game.Tests.Data;

namespace Game.Tests.Platform;

public sealed class AchievementTests
{
    [Test]
    public void The_platform_hears_of_a_count_as_steps_or_as_an_achievement()
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Cloud.Games = player.Games;
        player.Login();
        player.Games.Reports.Clear();
        player.DataBase.GetRecord().AddRecord(RecordType.KillBoss, 3);
        player.DataBase.GetRecord().AddRecord(RecordType.Walk, 1);
        PlatformAchievements.ReportTutorial();
        PlatformLeaderboard.ReportScore(1234);
        Assert.That(player.Games.Reports, Is.EqualTo(new[] { "kova.bosskill at least 3", "unlock kova.tutorial", "combat-rate 1234" }));

        player.Games.Reports.Clear();
        player.DataBase.GetRecord().SetLoginAt(default);
        player.DataBase.RefreshOnLogin();
        foreach (var record in Enum.GetValues<RecordType>())
            player.DataBase.GetRecord().AddRecord(record, 1);
        foreach (var count in new[] { "login", "monsterkill", "bosskill", "hardclear", "starcount", "herocount", "summonrelic" })
            Assert.That(player.Games.Reports, Has.Some.Contains("kova." + count), "nobody could earn it");

        player.Games.Reports.Clear();
        player.DataBase.GetRecord().SetRecord(RecordType.CombatRate, 99);   // the power of a player who still had his weapons
        var rate = new CombatRate();
        rate.RecalculateCombatRate();
        rate.RecalculateCombatRate();
        Assert.That(player.Games.Reports, Has.One.EqualTo($"combat-rate {rate.CurrentCombatRate}").And.Some.Contains("kova.combat"));

        player.Games.IsAuthenticated = false;
        player.Games.Reports.Clear();
        player.DataBase.GetRecord().AddRecord(RecordType.KillBoss, 1);
        PlatformLeaderboard.ReportScore(1234);
        Assert.That(player.Games.Reports, Is.Empty, "nobody is signed in at the platform");
    }
}
