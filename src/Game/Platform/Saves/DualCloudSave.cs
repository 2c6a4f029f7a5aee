using System.Text.Json;
using Zantor.Files;

namespace Game.Platform.Saves;

/// <summary>Puts the document store before the saved games of the platform, and moves a save that only these have.</summary>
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
        if (first.Exists)   // nobody can read it; the next save takes its place, under a higher number
            return second.Exists ? second with { Num = first.Num } : first;
        if (!second.Exists)
            return first.Failed || second.Failed ? CloudPayload.Fail() : CloudPayload.Missing();
        if (!first.Failed)   // else nobody knows what a write would replace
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
                // The attempt goes on; the next one may still be faster.
            }
        }
        throw new CloudSeedTimeoutException(num, SeedAttempts, (float)SecondsPerAttempt);
    }

    // 0 when the text is no save.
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

    private sealed record Numbered(long num);   // as the save calls it
}
