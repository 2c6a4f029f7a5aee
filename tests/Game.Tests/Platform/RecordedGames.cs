using Game.Platform.Games;

namespace Game.Tests.Platform;

/// <summary>A platform's game service that records what the game reports.</summary>
internal sealed class RecordedGames : IPlatformGames
{
    public Dictionary<string, byte[]> SavedGames { get; } = [];

    /// <summary>The reports in order, such as "unlock id", "id at least 5" and "leaderboard 7".</summary>
    public List<string> Reports { get; } = [];

    /// <summary>Whether saved games cannot be read or written.</summary>
    public bool IsBroken { get; set; }

    public bool IsAvailable => true;

    public bool IsAuthenticated { get; set; } = true;

    public string PlayerId { get; set; } = "player";

    public Task<bool> Authenticate() => Task.FromResult(IsAuthenticated);

    public Task<string?> RequestServerCode() => Task.FromResult<string?>(PlayerId);

    public Task<bool> WriteSavedGame(string name, string description, byte[] content)
    {
        SavedGames[name] = content;
        return Task.FromResult(true);
    }

    public Task<byte[]?> ReadSavedGame(string name) =>
        IsBroken ? throw new IOException("broken") : Task.FromResult<byte[]?>(SavedGames.GetValueOrDefault(name, []));

    public void UnlockAchievement(string id) => Reports.Add($"unlock {id}");

    public void SetAchievementStepsAtLeast(string id, int steps) => Reports.Add($"{id} at least {steps}");

    public void ReportScore(string leaderboard, long score) => Reports.Add($"{leaderboard} {score}");
}
