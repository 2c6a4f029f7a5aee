namespace Game.Platform.Games;

/// <summary>The platform's own game service: its player, saved games, achievements and leaderboards.</summary>
public interface IPlatformGames
{
    /// <summary>False on a platform without such a service, where no saved games can exist.</summary>
    bool IsAvailable { get; }

    bool IsAuthenticated { get; }

    string PlayerId { get; }

    Task<bool> Authenticate();

    /// <summary>A one-time code that proves to the account service which player is signed in; null when none is.</summary>
    Task<string?> RequestServerCode();

    /// <summary>Stores a saved game; false when the service refuses.</summary>
    Task<bool> WriteSavedGame(string name, string description, byte[] content);

    /// <summary>Reads a saved game; empty when there is none of that name, null when the service refuses.</summary>
    Task<byte[]?> ReadSavedGame(string name);

    void UnlockAchievement(string id);

    void SetAchievementStepsAtLeast(string id, int steps);

    void ReportScore(string leaderboard, long score);
}
