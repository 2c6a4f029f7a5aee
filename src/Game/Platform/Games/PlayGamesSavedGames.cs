using System.Globalization;
using Zantor.Files;

namespace Game.Platform.Games;

/// <summary>The platform's saved games, and the player that they belong to.</summary>
public static class PlayGamesSavedGames
{
    private const string SignInAchievement = "sign-in";

    private static IPlatformGames Service => CloudServices.Current.Games;

    public static bool IsAuthenticated() => Service.IsAuthenticated;

    public static string GetPlayerId() => Service.PlayerId;

    /// <summary>Signs the player in; false when he declines or it fails.</summary>
    public static async Task<bool> Authenticate()
    {
        if (!await Service.Authenticate())
            return false;
        UnlockSignInAchievement();
        return true;
    }

    public static void UnlockSignInAchievement() => Service.UnlockAchievement(SignInAchievement);

    /// <summary>Unlocks the achievement for signing in if the player is signed in already.</summary>
    public static void Init()
    {
        if (IsAuthenticated())
            UnlockSignInAchievement();
    }

    public static async Task<bool> WriteSnapshot(string slot, string text)
    {
        var description = string.Create(CultureInfo.InvariantCulture, $"Saved at {Runtime.Current.Clock.UtcNow:O}");
        return IsAuthenticated() && await Service.WriteSavedGame(slot, description, FileUtil.ToBytes(text));
    }

    /// <summary>Reads a saved game; null when that fails, empty when there is none.</summary>
    public static async Task<string?> ReadSnapshot(string slot) =>
        IsAuthenticated() && await Service.ReadSavedGame(slot) is { } bytes ? FileUtil.ToText(bytes) : null;

    public static Task<bool> ClearSnapshot(string slot) => WriteSnapshot(slot, "");
}
