namespace Game.Platform.Games;

/// <summary>The platform's own game service: its player, saved games, achievements and leaderboards.</summary>
public interface IPlatformGames
{
    /// <summary>False on a platform without such a service: there nothing can ever have been saved.</summary>
    bool IsAvailable { get; }

    bool IsAuthenticated { get; }

    string PlayerId { get; }

    Task<bool> Authenticate();

    /// <summary>A code that proves to the account service who is signed in; it can be used once. Null when there is none.</summary>
    Task<string?> RequestServerCode();

    /// <summary>False when the service refuses.</summary>
    Task<bool> WriteSavedGame(string name, string description, byte[] content);

    /// <summary>Empty for a game that was never saved, null when the service refuses.</summary>
    Task<byte[]?> ReadSavedGame(string name);

    void UnlockAchievement(string id);

    void SetAchievementStepsAtLeast(string id, int steps);

    void ReportScore(string leaderboard, long score);
}
