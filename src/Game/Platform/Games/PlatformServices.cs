using System.Globalization;
using Zantor.Files;

namespace Game.Platform.Games;

/// <summary>The game's way to the platform's game service.</summary>
public static class PlatformServices
{
    private const string SignInAchievement = "sign-in";

    private static IPlatformGames Games => CloudServices.Current.Games;

    public static bool IsAvailable() => Games.IsAvailable;

    public static bool IsAuthenticated() => Games.IsAuthenticated;

    /// <summary>Gives the achievement for signing in to whoever has.</summary>
    public static void Init()
    {
        if (IsAuthenticated())
            Games.UnlockAchievement(SignInAchievement);
    }

    public static string GetPlayerId() => Games.PlayerId;

    public static async Task<bool> Authenticate()
    {
        try
        {
            return await Games.Authenticate();
        }
        catch (Exception error)
        {
            Log.Warning($"[Platform] Signing in failed: {error.Message}");
            return false;
        }
    }

    public static async Task<bool> WriteSlot(string slot, string text)
    {
        var description = string.Create(CultureInfo.InvariantCulture, $"Saved at {Runtime.Current.Clock.UtcNow:O}");
        return Games.IsAuthenticated && await Games.WriteSavedGame(slot, description, FileUtil.ToBytes(text));
    }

    /// <summary>Null when the slot could not be read, empty when nothing is in it.</summary>
    public static async Task<string?> ReadSlot(string slot) =>
        Games.IsAuthenticated && await Games.ReadSavedGame(slot) is { } bytes ? FileUtil.ToText(bytes) : null;

    public static Task<bool> ClearSlot(string slot) => WriteSlot(slot, "");
}
