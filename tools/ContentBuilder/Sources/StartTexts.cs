using System.Text.Encodings.Web;
using System.Text.Json;

namespace ContentBuilder.Sources;

/// <summary>
/// What the first views say, before any table is loaded: the texts whose note begins with "Start", in plain, by language
/// and key.
/// </summary>
internal static class StartTexts
{
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, WriteIndented = true };

    public static string Write(TextList texts) => JsonSerializer.Serialize(
        Enum.GetValues<Language>().ToDictionary(language => language, language => texts.WithNote("Start").ToDictionary(text => text.Key, text => text.Texts[(int)language])),
        Readable);
}
