using System.Text.Json;
using Zantor.Files;

namespace Game.Tests.Start;

/// <summary>
/// Describes all that a player has earned, bought and chosen in texts and numbers, which separately loaded games can compare. What changes by itself
/// is left out.
/// </summary>
internal static class SaveSummary
{
    /// <summary>The key of the number of plays on each device.</summary>
    public const string Plays = "plays";

    /// <summary>The key of the letters and orders that the player has received.</summary>
    public const string Gifts = "gifts";

    private const RecordType FirstDevice = (RecordType)9100;   // numbers that the game does not use for its own records

    private static readonly int[] daily = [701, 711, 721];   // tickets that are refilled each day

    public static void CountPlay(RecordDataWrapper record, int device) => record.AddRecord(FirstDevice + device, 1);

    public static Dictionary<string, string> Make(UserData save)
    {
        var all = new Dictionary<string, string>
        {
            [Plays] = string.Join('/', Enumerable.Range(0, 3).Select(device => Find(FirstDevice + device))),
            [Gifts] = string.Join(' ', save.claimedMailIds ?? []),
            ["run"] = $"{save.dungeon?.stage.dungeon}",
            ["days"] = $"{Find(RecordType.DailyAttendance)}",
            ["hero"] = $"{Find(RecordType.SelectedHeroId)}",
            ["top dungeon"] = $"{Find(RecordType.TopDungeon)}",
            ["rank"] = $"{save.operationRank.Level}",
            ["equipment"] = Write(save.lobby.equipment),
            ["heroes"] = Write(save.lobby.heroDatas),
            ["summons"] = Write(save.lobby.summons.Where(summon => summon.exp > 0)),
            ["subscriptions"] = Write(save.store.storeVIPData),
            ["achievements"] = Write(save.achievement),
            ["stars"] = Write(save.worldMap.dungeonStars.Where(star => star.Star1 || star.Star2 || star.Star3)),
        };
        foreach (var item in save.lobby.inventory.items.Where(item => (item.amount > 0 || item.exp > 0) && !daily.Contains(item.id)))
            all[$"item {item.id}, {item.uid}"] = $"{item.amount}:{item.exp}:{item.star}";
        return all;

        int Find(RecordType type) => save.record.Find(type)?.record ?? 0;
    }

    /// <summary>Counts the plays of the other save that this one lacks.</summary>
    public static int CountMissing(Dictionary<string, string> save, Dictionary<string, string> other) =>
        ReadPlays(save).Zip(ReadPlays(other)).Sum(plays => Math.Max(0, plays.Second - plays.First));

    public static string Compare(Dictionary<string, string> before, Dictionary<string, string> after) => string.Join(", ", before.Keys.Union(after.Keys)
        .Where(key => before.GetValueOrDefault(key) != after.GetValueOrDefault(key))
        .Select(key => $"{key}: {before.GetValueOrDefault(key)} -> {after.GetValueOrDefault(key)}"));

    private static IEnumerable<int> ReadPlays(Dictionary<string, string> save) => save[Plays].Split('/').Select(int.Parse);

    private static string Write<T>(T part) => JsonSerializer.Serialize(part, RecordJson.Compact);
}
