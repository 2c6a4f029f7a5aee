using System.Text.Json;
using Zantor.Files;

namespace Game.Platform.Saves;

/// <summary>
/// Uses the account's documents first and the platform's saved games second. If only the saved games have a save, it is copied into the documents.
/// </summary>
public sealed class DualCloudSave(ICloudSave primary, ICloudSave secondary, bool writeBoth) : ICloudSave
{
    private const int SeedAttempts = 5;
    private const double SecondsPerAttempt = 10;

    public async Task<CloudPayload> LoadAsync()
    {
        var first = await primary.LoadAsync();
        if (first is { Exists: true, Json.Length: > 0 })
            return first;
        var second = await (secondary is IMigrationSource source ? source.LoadForMigrationAsync() : secondary.LoadAsync());
        if (first.Exists)   // the documents hold a damaged save; the next save gets a higher number and replaces it
            return second.Exists ? second with { Num = first.Num } : first;
        if (!second.Exists)
            return first.Failed || second.Failed ? CloudPayload.Fail() : CloudPayload.Missing();
        if (!first.Failed)   // if reading the documents has failed, they may hold a newer save, which must not be replaced
            await Seed(second.Json!);
        return second;
    }

    public Task<bool> SaveAsync(string json, long num) =>
        writeBoth ? Any(primary.SaveAsync(json, num), secondary.SaveAsync(json, num)) : primary.SaveAsync(json, num);

    public Task<bool> SaveBackupAsync(string json) =>
        writeBoth ? Any(primary.SaveBackupAsync(json), secondary.SaveBackupAsync(json)) : primary.SaveBackupAsync(json);

    private static async Task<bool> Any(Task<bool> one, Task<bool> other)
    {
        var results = await Task.WhenAll(one, other);
        return results[0] || results[1];
    }

    private async Task Seed(string json)
    {
        var num = ReadSaveNum(json);
        for (var attempt = 0; attempt < SeedAttempts; attempt++)
        {
            try
            {
                await Wait.AtMost(SecondsPerAttempt, primary.SaveAsync(json, num));
                return;
            }
            catch (TimeoutException)
            {
                // Try again, as the next attempt may be faster. The one without an answer goes on meanwhile, and may still succeed.
            }
        }
        throw new CloudSeedTimeoutException(num, SeedAttempts, (float)SecondsPerAttempt);
    }

    // The number of a save; 0 when the text is no save.
    private static long ReadSaveNum(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Numbered>(json, RecordJson.Indented)?.num ?? 0;
        }
        catch (JsonException)
        {
            return 0;
        }
    }

    private sealed record Numbered(long num);   // its value has the same name as the number in the save, so that it can be read from there
}
