namespace Game.Platform.Games;

/// <summary>The platform's game service, as the rest of the game uses it.</summary>
public static class PlatformServices
{
    public static bool IsAvailable() => CloudServices.Current.Games.IsAvailable;

    public static bool IsAuthenticated() => PlayGamesSavedGames.IsAuthenticated();

    /// <summary>Unlocks the achievement for signing in if the player is signed in.</summary>
    public static void Init() => PlayGamesSavedGames.Init();

    public static string GetPlayerId() => PlayGamesSavedGames.GetPlayerId();

    public static async Task<bool> Authenticate()
    {
        try
        {
            return await PlayGamesSavedGames.Authenticate();
        }
        catch (Exception error)
        {
            Log.Warning($"[Platform] Signing in failed: {error.Message}");
            return false;
        }
    }

    public static Task<bool> WriteSlot(string slot, string text) => PlayGamesSavedGames.WriteSnapshot(slot, text);

    /// <summary>Reads a saved game; null when that fails, empty when there is none.</summary>
    public static Task<string?> ReadSlot(string slot) => PlayGamesSavedGames.ReadSnapshot(slot);

    public static Task<bool> ClearSlot(string slot) => PlayGamesSavedGames.ClearSnapshot(slot);
}
