using System.Globalization;

namespace Game.Platform.Cloud.Local;

/// <summary>
/// The letters from the makers to all players, from <c>content/settings/GlobalMail.json</c>. They are copied into the local cloud when the
/// mailbox is first opened.
/// </summary>
internal static class LocalPost
{
    public const string Collection = "globalMail";

    private const string Letters = "settings/GlobalMail.json";

    public static Task Deliver(LocalCloud cloud)
    {
        var (file, now) = (Runtime.Current.Assets.PathOf(Letters), cloud.Now);
        return Runtime.Current.Background.Run(() => Deliver(cloud, file, now));
    }

    private static void Deliver(LocalCloud cloud, string file, DateTime now)
    {
        if (!File.Exists(file))
            return;
        foreach (var (id, letter) in CloudValue.Read(File.ReadAllText(file)))
        {
            if (letter is not Dictionary<string, object?> fields || cloud.Read($"{Collection}/{id}") != null)
                continue;
            cloud.Merge($"{Collection}/{id}", Write(fields, now));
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
