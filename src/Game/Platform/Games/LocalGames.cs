using Game.Platform.Cloud.Local;

namespace Game.Platform.Games;

/// <summary>
/// Stands in for a platform's game service. Desktops have none, so players are never signed in to it; testers choose their player in the
/// <see cref="GamesPanel"/>.
/// </summary>
public sealed class LocalGames(LocalCloud cloud) : IPlatformGames
{
    private const string PlayerKey = "LocalGames.Player";
    private const string Content = "content";

    /// <summary>Whether a tester has signed in; without that the game behaves as on a platform without a game service.</summary>
    public bool IsAvailable => IsAuthenticated;

    public bool IsAuthenticated => PlayerId.Length > 0;

    /// <summary>The player that a tester has chosen; stored, so it also holds after a restart. Empty when none is signed in.</summary>
    public string PlayerId
    {
        get => Runtime.Current.Options.IsForTesters ? Runtime.Current.Settings.GetText(PlayerKey) : "";
        set => Runtime.Current.Settings.SetText(PlayerKey, value);
    }

    private string PlayerPath => $"games/{Uri.EscapeDataString(PlayerId)}";

    public Task<bool> Authenticate() => Task.FromResult(IsAuthenticated);

    public Task<string?> RequestServerCode() => Task.FromResult<string?>(PlayerId);

    public Task<bool> WriteSavedGame(string name, string description, byte[] content)
    {
        cloud.Merge($"{PlayerPath}/saves/{Uri.EscapeDataString(name)}", new Dictionary<string, object?> { ["description"] = description, [Content] = content });
        return Task.FromResult(!cloud.IsInMemory);
    }

    public Task<byte[]?> ReadSavedGame(string name) =>
        Task.FromResult<byte[]?>(cloud.Read($"{PlayerPath}/saves/{Uri.EscapeDataString(name)}")?.GetValueOrDefault(Content) as byte[] ?? []);

    public void UnlockAchievement(string id) => Raise(PlayerPath, id, 1);

    public void SetAchievementStepsAtLeast(string id, int steps) => Raise(PlayerPath, id, steps);

    public void ReportScore(string leaderboard, long score) => Raise($"leaderboards/{leaderboard}", PlayerId, score);

    /// <summary>The achievements of the player by name, with the number of steps done; 1 for those that are unlocked in one step.</summary>
    public IEnumerable<(string Name, long Value)> GetAchievements() => List(PlayerPath);

    public IEnumerable<(string Name, long Value)> GetScores(string leaderboard) => List($"leaderboards/{leaderboard}").OrderByDescending(entry => entry.Value);

    public IEnumerable<(string Name, string Description)> GetSavedGames() => cloud.List($"{PlayerPath}/saves")
        .Select(save => (Uri.UnescapeDataString(save.Path[(save.Path.LastIndexOf('/') + 1)..]), save.Fields.GetValueOrDefault("description") as string ?? ""));

    private IEnumerable<(string Name, long Value)> List(string path) =>
        cloud.Read(path)?.Where(field => field.Value is long).Select(field => (field.Key, (long)field.Value!)) ?? [];

    // Stores a score or achievement only if the value is higher than before, as a real service does.
    private void Raise(string path, string name, long value)
    {
        if (cloud.Read(path)?.GetValueOrDefault(name) is not long known || known < value)
            cloud.Merge(path, new Dictionary<string, object?> { [name] = value });
    }
}
