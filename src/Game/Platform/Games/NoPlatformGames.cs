namespace Game.Platform.Games;

/// <summary>A platform without a game service: nobody is ever signed in.</summary>
public sealed class NoPlatformGames : IPlatformGames
{
    public bool IsAvailable => false;

    public bool IsAuthenticated => false;

    public string PlayerId => "";

    public Task<bool> Authenticate() => Task.FromResult(false);

    public Task<string?> RequestServerCode() => Task.FromResult<string?>(null);

    public Task<bool> WriteSavedGame(string name, string description, byte[] content) => Task.FromResult(false);

    public Task<byte[]?> ReadSavedGame(string name) => Task.FromResult<byte[]?>(null);

    public void UnlockAchievement(string id)
    {
    }

    public void SetAchievementStepsAtLeast(string id, int steps)
    {
    }

    public void ReportScore(string leaderboard, long score)
    {
    }
}
