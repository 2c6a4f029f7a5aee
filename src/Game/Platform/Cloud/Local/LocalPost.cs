namespace Game.Platform.Cloud.Local;

/// <summary>
/// The letters that the makers have written to everybody, from <c>content/settings/GlobalMail.json</c>. They are in the
/// cloud as soon as somebody looks for them.
/// </summary>
internal static class LocalPost
{
    public const string Collection = "globalMail";

    private const string Letters = "settings/GlobalMail.json";

    public static void Deliver(LocalCloud cloud)
    {
        var file = Runtime.Current.Assets.PathOf(Letters);
        if (!File.Exists(file))
            return;
        foreach (var (id, letter) in CloudValue.Read(File.ReadAllText(file)))
        {
            if (letter is not Dictionary<string, object?> fields || cloud.Read($"{Collection}/{id}") != null)
                continue;
            cloud.Merge($"{Collection}/{id}", new Dictionary<string, object?>(fields)
            {
                ["title"] = InAllLanguages(fields, "title"),
                ["body"] = InAllLanguages(fields, "body"),
                ["source"] = "makers",
                ["createdAt"] = CloudValue.ServerTime,
            });
        }
    }

    // A letter carries its translations in one text.
    private static string InAllLanguages(Dictionary<string, object?> letter, string field) =>
        CloudValue.Write((IReadOnlyDictionary<string, object?>)letter[field]!);
}
