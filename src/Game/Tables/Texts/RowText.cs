using System.Globalization;

namespace Game.Tables.Texts;

/// <summary>
/// A text of the game in one language. What the player reads comes from <see cref="GetText(string)"/>, in the language that is
/// stored with the settings.
/// </summary>
public readonly record struct RowText(
    string Key,
    Language Language,
    string Text) : ITableRow // may contain placeholders such as "{Value}"
{
    private const string Setting = "Language";

    // One culture for each member of Language, in the same order.
    private static readonly string[] cultures = ["en-US", "ko-KR", "ja-JP", "zh-Hans", "zh-Hant", "de", "fr", "es", "pt", "ru"];

    public bool IsValid() => !string.IsNullOrEmpty(Key);

    public static Language GetLanguage() =>
        (Language)Runtime.Current.Settings.GetInt(Setting) is var stored && Enum.IsDefined(stored) ? stored : Language.US;

    /// <summary>Stores the language. All texts on the screen change at once.</summary>
    public static void SetLanguage(Language language)
    {
        if (language == GetLanguage())
            return;
        Runtime.Current.Settings.SetInt(Setting, (int)language);
        TextQueries.BuildDictionary(Framework.GetInstance().GetTableStore());
    }

    /// <summary>Uses the language of the computer until the player chooses one. If the game has no texts in that language, the next start checks again.</summary>
    public static void EnsureLanguage()
    {
        if (!Runtime.Current.Settings.Has(Setting) && GetSystemLanguage() is not Language.US and var own)
            Runtime.Current.Settings.SetInt(Setting, (int)own);
    }

    /// <summary>The language of the computer, or <see cref="Language.US"/> if the game has no texts in it.</summary>
    public static Language GetSystemLanguage()
    {
        for (var culture = CultureInfo.CurrentUICulture; culture.Name.Length > 0; culture = culture.Parent)   // from the special to the general: after "zh-TW" comes "zh-Hant"
        {
            if (FindLanguage(culture.Name) is { } known)
                return known;
        }
        return Language.US;
    }

    /// <summary>The language of a culture, such as "ko-KR" or only "ko"; null if the game has no texts in it.</summary>
    public static Language? FindLanguage(string culture) =>
        Array.FindIndex(cultures, own => $"{own}-".StartsWith($"{culture}-", StringComparison.Ordinal)) is >= 0 and var found ? (Language)found : null;

    public static string GetCultureName() => cultures[(int)GetLanguage()];

    /// <summary>The text with this key. If there is none, returns the key between question marks.</summary>
    public static string GetText(string key) =>
        Framework.GetInstance() == null ? key : TextQueries.Lookup(key);

    /// <summary>The text with this key, with the value in the place of its "{Value}".</summary>
    public static string GetText(string key, string value) => GetText(key).Replace("{Value}", value, StringComparison.Ordinal);

    /// <summary>The text with this key, with the values in the places of its "{Value1}" and "{Value2}".</summary>
    public static string GetText(string key, string value1, string value2) =>
        GetText(key).Replace("{Value1}", value1, StringComparison.Ordinal).Replace("{Value2}", value2, StringComparison.Ordinal);

    /// <summary>Joins texts with the comma of the player's language.</summary>
    public static string Join(IEnumerable<string> texts) =>
        string.Join(GetLanguage() is Language.JP or Language.CN or Language.TW ? "、" : ", ", texts);

    public static string GetDungeonName(int dungeonId) => GetText($"DungeonName_{dungeonId}");

    public static string GetWorldMapName(int dungeonId)
    {
        var dungeon = Framework.GetInstance().GetTableStore().FindDungeon(dungeonId);
        return dungeon.IsValid() ? GetText(dungeon.WorldMapName) : "0";
    }

    public static string GetDungeonFullName(int dungeonId) => $"{GetWorldMapName(dungeonId)} {GetDungeonName(dungeonId)}";

    /// <summary>Says at which operation rank something is unlocked.</summary>
    /// <param name="content">the kind of thing</param>
    /// <param name="value">the id of the thing, if there are several of the kind, such as side runs</param>
    public static string GetUnlockLevelText(OperationRankUnlock content, int value = 0)
    {
        var tables = Framework.GetInstance().GetTableStore();
        var level = value > 0
            ? tables.GetRows<RowOperationRankUnlock>().FirstOrDefault(row => row.Category == content && row.Value == value).Level
            : tables.FindUnlock(content).Level;
        return GetText("MustLevelUpOperationRank", NumberFormat.FormatLevel(level));
    }
}

public static class TextQueries
{
    private static readonly Dictionary<string, string> textByKey = [];

    public static string Lookup(string? key) =>
        !string.IsNullOrEmpty(key) && textByKey.TryGetValue(key, out var text) ? text : $"???{key}???";

    public static bool Has(string key) => textByKey.ContainsKey(key);

    /// <summary>
    /// Prepares the texts of the current language and updates those on the screen. Called at the start, after all tables are loaded, and when the language
    /// changes. Before the tables are loaded, only the texts of the first views exist.
    /// </summary>
    public static void BuildDictionary(ITableStore store)
    {
        RowText.EnsureLanguage();
        textByKey.Clear();
        var language = RowText.GetLanguage();
        foreach (var row in store.GetRows<RowText>())
        {
            if (row.Language == language && row.IsValid())
                textByKey.TryAdd(row.Key, row.Text);
        }
        if (textByKey.Count == 0)
            StartTexts.AddTo(textByKey, language);
        NumberFormat.Culture = CultureInfo.GetCultureInfo(RowText.GetCultureName());
        if (textByKey.TryGetValue("Time_Units", out var units) && units.Split(' ') is [var day, var hour, var minute, var second])
            NumberFormat.Units = (day, hour, minute, second);
        if (textByKey.TryGetValue("Level", out var level))
            NumberFormat.Level = level;
        Fonts.ApplyFont();
        Runtime.Current.Interface.FindText = RowText.GetText;
        Runtime.Current.Interface.RefreshTexts();
    }
}
