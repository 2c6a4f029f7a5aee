using Game.Platform.Cloud.Local;

namespace Game.Platform.Games;

/// <summary>
/// Stands in for a platform's game service. A desktop has none, so players are never signed in to it; testers choose in the
/// <see cref="GamesPanel"/> who they are there.
/// </summary>
public sealed class LocalGames(LocalCloud cloud) : IPlatformGames
{
    private const string PlayerKey = "LocalGames.Player";
    private const string Content = "content";

    /// <summary>Without a player there is no such service.</summary>
    public bool IsAvailable => IsAuthenticated;

    public bool IsAuthenticated => PlayerId.Length > 0;

    /// <summary>Stays until it is set anew, also over restarts. Empty for nobody.</summary>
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
        return Task.FromResult(true);
    }

    public Task<byte[]?> ReadSavedGame(string name) =>
        Task.FromResult<byte[]?>(cloud.Read($"{PlayerPath}/saves/{Uri.EscapeDataString(name)}")?.GetValueOrDefault(Content) as byte[] ?? []);

    public void UnlockAchievement(string id) => Raise(PlayerPath, id, 1);

    public void SetAchievementStepsAtLeast(string id, int steps) => Raise(PlayerPath, id, steps);

    public void ReportScore(string leaderboard, long score) => Raise($"leaderboards/{leaderboard}", PlayerId, score);

    /// <summary>Achievements that were unlocked have 1, others as many steps as were taken.</summary>
    public IEnumerable<(string Name, long Value)> GetAchievements() => List(PlayerPath);

    /// <summary>All players, from the best on.</summary>
    public IEnumerable<(string Name, long Value)> GetScores(string leaderboard) => List($"leaderboards/{leaderboard}").OrderByDescending(entry => entry.Value);

    public IEnumerable<(string Name, string Description)> GetSavedGames() => cloud.List($"{PlayerPath}/saves")
        .Select(save => (Uri.UnescapeDataString(save.Path[(save.Path.LastIndexOf('/') + 1)..]), save.Fields.GetValueOrDefault("description") as string ?? ""));

    private IEnumerable<(string Name, long Value)> List(string path) =>
        cloud.Read(path)?.Where(field => field.Value is long).Select(field => (field.Key, (long)field.Value!)) ?? [];

    // The service keeps the highest value that it was ever told.
    private void Raise(string path, string name, long value)
    {
        if (cloud.Read(path)?.GetValueOrDefault(name) is not long known || known < value)
            cloud.Merge(path, new Dictionary<string, object?> { [name] = value });
    }
}
