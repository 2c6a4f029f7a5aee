using System.Text.Encodings.Web;
using System.Text.Json;

namespace ContentBuilder.Sources;

/// <summary>The texts that are shown before any table is loaded, by language and key, in a file without encryption. Their notes begin with "Start".</summary>
internal static class StartTexts
{
    private static readonly JsonSerializerOptions readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, WriteIndented = true };

    public static string Write(TextList texts) => JsonSerializer.Serialize(
        Enum.GetValues<Language>().ToDictionary(language => language, language => texts.WithNote("Start").ToDictionary(text => text.Key, text => text.Texts[(int)language])),
        readable);
}
