namespace Game.Platform.Games;

/// <summary>The platform's ranking of all players by their combat rate.</summary>
public static class PlatformLeaderboard
{
    internal const string CombatRate = "combat-rate";

    public static void ReportScore(long value)
    {
        if (PlatformServices.IsAuthenticated())
            CloudServices.Current.Games.ReportScore(CombatRate, value);
    }
}
