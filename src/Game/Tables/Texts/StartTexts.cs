using System.Text.Json;

namespace Game.Tables.Texts;

/// <summary>The texts of the views that open before the tables are loaded. The build puts them into a small file of their own.</summary>
internal static class StartTexts
{
    // Texts for the case that even the file with the first texts is missing.
    private static readonly (string Key, string Text)[] lastWords =
        [("Load_Failed", "Some game files are damaged. Please install the game again."), ("Loading", "Loading"), ("UI_OK", "OK")];

    public static void AddTo(Dictionary<string, string> texts, Language language)
    {
        var path = Runtime.Current.Assets.PathOf("texts/start.json");
        try
        {
            using var file = JsonDocument.Parse(File.ReadAllText(path));
            if (!file.RootElement.TryGetProperty(language.ToString(), out var known))
                return;
            foreach (var text in known.EnumerateObject())
                texts.TryAdd(text.Name, text.Value.GetString()!);
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            Log.Error($"{path} cannot be read", error);
            foreach (var (key, text) in lastWords)
                texts.TryAdd(key, text);
        }
    }
}
