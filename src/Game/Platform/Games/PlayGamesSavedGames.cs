using System.Globalization;
using Zantor.Files;

namespace Game.Platform.Games;

/// <summary>Saved games as the platform's service keeps them, each under a name, and the player to whom they belong.</summary>
public static class PlayGamesSavedGames
{
    private const string SignInAchievement = "sign-in";

    private static IPlatformGames Service => CloudServices.Current.Games;

    public static bool IsAuthenticated() => Service.IsAuthenticated;

    public static string GetPlayerId() => Service.PlayerId;

    /// <summary>False when the player does not want to, or cannot.</summary>
    public static async Task<bool> Authenticate()
    {
        if (!await Service.Authenticate())
            return false;
        UnlockSignInAchievement();
        return true;
    }

    public static void UnlockSignInAchievement() => Service.UnlockAchievement(SignInAchievement);

    /// <summary>Gives the achievement to whoever is signed in already.</summary>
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

    /// <summary>Null when it could not be read, empty when nothing is in it.</summary>
    public static async Task<string?> ReadSnapshot(string slot) =>
        IsAuthenticated() && await Service.ReadSavedGame(slot) is { } bytes ? FileUtil.ToText(bytes) : null;

    public static Task<bool> ClearSnapshot(string slot) => WriteSnapshot(slot, "");
}
