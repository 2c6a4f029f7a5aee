using System.Text.Json;
using System.Text.Json.Serialization;
using Zantor.Files;

namespace Game.Tables.Settings;

/// <summary>
/// Settings that belong to the game as a whole, in a file of <c>content/settings</c> with the name of the class. The values
/// in the class are used until the file is read, and for everything that the file leaves out.
/// </summary>
public abstract class SettingsAsset<TAsset>
    where TAsset : SettingsAsset<TAsset>, new()
{
    private static bool isLoaded;

    public static TAsset Current { get; set; } = new();

    /// <summary>Reads the file, but only once. An error in the file fails the task, with a message that names the file.</summary>
    public static async Task Init()
    {
        if (isLoaded)
            return;
        var (assets, name) = (Runtime.Current.Assets, $"settings/{typeof(TAsset).Name}.json");
        Current = await Runtime.Current.Background.Run(() => Read(assets.PathOf(name)));
        isLoaded = true;
    }

    private static TAsset Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<TAsset>(File.ReadAllText(path), SettingsFormat.Options)
                ?? throw new JsonException("It holds no values");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{path}:{error.LineNumber + 1 ?? 1}: {error.Message}", error);
        }
    }
}

/// <summary>How settings are written: with colours and enumerations as text.</summary>
internal static class SettingsFormat
{
    public static readonly JsonSerializerOptions Options = new(RecordJson.Compact)
    {
        Converters = { new JsonStringEnumConverter(), new ColorText() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,   // so that a misspelt name in the file is reported
    };

    private sealed class ColorText : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Color.TryParse(reader.GetString(), out var color) ? color : throw new JsonException("A colour looks like \"#ff8800\"");

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
