/*
 * Sends the player's counters to the achievements of the platform. Most public methods pair an
 * achievement type with a record type and leave the rest to Report; the tutorial unlocks its rows
 * directly. Both ways take their rows from FindRows, which gives none while the player is not
 * signed in, so nothing is sent then.
 */
using Game.Platform;
using Game.Platform.Games;

namespace Game.Data.Progress;

/// <summary>Reports the player's progress to the platform's game service.</summary>
public static class PlatformAchievements
{
    private static IPlatformGames Games => CloudServices.Current.Games;

    public static void Login() => Report(PlatformAchievementType.Login, RecordType.Login);

    /// <summary>Reports all achievements of the tutorial at once, as it has no counter.</summary>
    public static void ReportTutorial()
    {
        foreach (var row in FindRows(PlatformAchievementType.Tutorial))
            Games.UnlockAchievement(row.GoogleId);
    }

    public static void ReportMonsterKill() => Report(PlatformAchievementType.MonsterKill, RecordType.KillMonster);

    public static void ReportBossKill() => Report(PlatformAchievementType.BossKill, RecordType.KillBoss);

    public static void ReportDungeonClear() => Report(PlatformAchievementType.DungeonClear, RecordType.TopDungeon);

    public static void ReportHardClear() => Report(PlatformAchievementType.HardClear, RecordType.ClearHardStage);

    public static void ReportStarCount() => Report(PlatformAchievementType.StarCount, RecordType.StarCount);

    public static void ReportHeroCount() => Report(PlatformAchievementType.HeroCount, RecordType.HeroCount);

    public static void ReportSummonRelic() => Report(PlatformAchievementType.SummonRelic, RecordType.SummonRelic);

    public static void ReportCombatRate() => Report(PlatformAchievementType.CombatRate, RecordType.CombatRate);

    private static void Report(PlatformAchievementType type, RecordType record)
    {
        // The counter is read at the moment of the call, so callers must raise the record before
        // they report.
        var progress = DataBase.Current.GetRecord().GetRecord(record, 0);
        foreach (var row in FindRows(type))
        {
            // A row with step 0 is unlocked by the first report, whatever the counter says. Other
            // rows get the whole total, not the growth: a counter of 120 is sent as 120, so
            // repeating a report adds nothing.
            if (row.Step == 0)
                Games.UnlockAchievement(row.GoogleId);
            else
                Games.SetAchievementStepsAtLeast(row.GoogleId, progress);
        }
    }

    private static IEnumerable<RowPlatformAchievement> FindRows(PlatformAchievementType type) =>
        PlatformServices.IsAuthenticated() ? PlatformAchievementQueries.GetPlatformAchievements(DataBase.Current.Tables, type) : [];
}
