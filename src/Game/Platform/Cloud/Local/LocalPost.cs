using System.Globalization;
using Sdk.Delivery;

namespace Game.Platform.Cloud.Local;

/// <summary>
/// The letters from the makers to all players, from their server or from <c>content/settings/GlobalMail.json</c>. They are copied into the local cloud
/// whenever the game looks for new ones.
/// </summary>
internal static class LocalPost
{
    public const string Collection = "globalMail";

    private const string Letters = "settings/GlobalMail.json";
    private const double LongestWaitSec = 3;

    public static async Task Deliver(LocalCloud cloud)
    {
        var file = new MakersFile<Dictionary<string, object?>>(Runtime.Current.Assets.PathOf(Letters), CloudValue.Read);
        var refresh = file.Refresh();
        if (await Wait.Until(() => refresh.IsCompleted, LongestWaitSec) && await refresh is { Length: > 0 } reason)   // what comes later is delivered next time
            Log.Warning($"[Mailbox] No news from the makers: {reason}");
        var (letters, now) = (await file.Read(), cloud.Now);
        await Runtime.Current.Background.Run(() => Deliver(cloud, letters, now));
    }

    private static void Deliver(LocalCloud cloud, Dictionary<string, object?> letters, DateTime now)
    {
        foreach (var (id, letter) in letters)
        {
            now = now.AddTicks(1);   // the last letter of the file is the newest; the mailbox takes only the newest ones
            if (letter is not Dictionary<string, object?> fields || cloud.Read($"{Collection}/{id}") != null)
                continue;
            var written = Write(fields, now);
            if (!(written["expireAt"] as DateTime? <= now))   // an expired letter would take the place of one that a new player can still get
                cloud.Merge($"{Collection}/{id}", written);
        }
    }

    /// <summary>Turns a letter of a settings file into the form that the mailbox reads.</summary>
    public static Dictionary<string, object?> Write(Dictionary<string, object?> letter, DateTime now) => new(letter)
    {
        ["title"] = InAllLanguages(letter, "title"),
        ["body"] = InAllLanguages(letter, "body"),
        ["expireAt"] = ReadTime(letter.GetValueOrDefault("expireAt")),
        ["source"] = "makers",
        ["createdAt"] = now,
    };

    // A text with translations becomes one text that holds them all; a plain text is used for every language.
    private static string InAllLanguages(Dictionary<string, object?> letter, string field) => letter.GetValueOrDefault(field) switch
    {
        IReadOnlyDictionary<string, object?> translations => CloudValue.Write(translations),
        string text => text,
        _ => "",
    };

    private static object? ReadTime(object? value) =>
        value is string text && DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var time)
            ? time
            : value;
}
