using System.Globalization;

namespace Game.Platform.Cloud.Local;

/// <summary>
/// The letters that the makers have written to everybody, from <c>content/settings/GlobalMail.json</c>. They are in the
/// cloud as soon as somebody looks for them.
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

    /// <summary>A letter as the mailbox knows it.</summary>
    public static Dictionary<string, object?> Write(Dictionary<string, object?> letter, DateTime now) => new(letter)
    {
        ["title"] = InAllLanguages(letter, "title"),
        ["body"] = InAllLanguages(letter, "body"),
        ["expireAt"] = ReadTime(letter.GetValueOrDefault("expireAt")),
        ["source"] = "makers",
        ["createdAt"] = now,
    };

    // A letter carries its translations in one text; a plain one is the same in every language.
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
