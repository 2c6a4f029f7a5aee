using Game.Platform.Games;
using Zantor.Files;

namespace Game.Platform.Saves;

/// <summary>Keeps the save, encrypted, among the platform's saved games, which store no save number.</summary>
public sealed class PlatformCloudSave(Func<string> primarySlot, Func<string>? backupSlot = null, Func<string>? legacySlot = null)
    : ICloudSave, IMigrationSource
{
    private const double AnswerSeconds = 15;

    private const string FirstRead = "Dummy";   // a slot that is read first, so that the service fetches its list before the real save is read

    private readonly AesText cipher = new();

    public async Task<CloudPayload> LoadAsync()
    {
        if (!PlatformServices.IsAvailable())
            return CloudPayload.Missing();
        if (!PlatformServices.IsAuthenticated())
            return CloudPayload.Fail();
        await LoadRawAsync(FirstRead);
        return await LoadSlot(primarySlot());
    }

    public async Task<CloudPayload> LoadForMigrationAsync()
    {
        var primary = await LoadAsync();
        if (primary.Exists || legacySlot?.Invoke() is not { Length: > 0 } legacy || legacy == primarySlot())
            return primary;
        var older = await LoadSlot(legacy);
        return older.Exists ? older : primary;
    }

    public Task<bool> SaveAsync(string json, long num) => SaveSlot(primarySlot, json);

    public Task<bool> SaveBackupAsync(string json) => SaveSlot(backupSlot, json);

    // Reads a saved game; null when the service refuses or does not answer in time.
    private static async Task<string?> LoadRawAsync(string slot)
    {
        try
        {
            return await Wait.AtMost(AnswerSeconds, PlatformServices.ReadSlot(slot));
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] The saved game {slot} does not come: {error.Message}");
            return null;
        }
    }

    private async Task<CloudPayload> LoadSlot(string slot)
    {
        try
        {
            return await LoadRawAsync(slot) switch
            {
                null => CloudPayload.Fail(),
                "" => CloudPayload.Missing(),
                var text => CloudPayload.Found(cipher.Decrypt(text), -1),
            };
        }
        catch (Exception error)
        {
            // A damaged saved game counts as a failed read: the player can still play with the save on this device.
            Log.Warning($"[CloudSave] The saved game {slot} cannot be read: {error.Message}");
            return CloudPayload.Fail();
        }
    }

    private async Task<bool> SaveSlot(Func<string>? slot, string json)
    {
        if (slot is null || !PlatformServices.IsAuthenticated())
            return false;
        try
        {
            var text = await Runtime.Current.Background.Run(() => cipher.Encrypt(json));
            return await Wait.AtMost(AnswerSeconds, PlatformServices.WriteSlot(slot(), text));
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] The saved game {slot()} was not written: {error.Message}");
            return false;
        }
    }
}
