namespace Game.Platform.Games;

/// <summary>The game's way to the platform's game service, whichever that is.</summary>
public static class PlatformServices
{
    public static bool IsAvailable() => CloudServices.Current.Games.IsAvailable;

    public static bool IsAuthenticated() => PlayGamesSavedGames.IsAuthenticated();

    /// <summary>Gives the achievement for signing in to whoever has.</summary>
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

    /// <summary>Null when the slot could not be read, empty when nothing is in it.</summary>
    public static Task<string?> ReadSlot(string slot) => PlayGamesSavedGames.ReadSnapshot(slot);

    public static Task<bool> ClearSlot(string slot) => PlayGamesSavedGames.ClearSnapshot(slot);
}
