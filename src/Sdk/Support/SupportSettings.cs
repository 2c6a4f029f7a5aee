/*
 * Loads a settings object from the JSON file named after its type, and falls back to a new object
 * with the defaults, so callers never receive null.
 */
using System.Text.Json;
using Engine;

namespace Sdk.Support;

/// <summary>Reads the addresses of the maker's pages from the game's settings, each when it is first used.</summary>
internal static class SupportSettings
{
    /// <summary>
    /// The settings classes keep their values in public fields, which the serializer skips by
    /// default. A null for a non-nullable text raises JsonException, so the defaults serve instead.
    /// </summary>
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true, RespectNullableAnnotations = true };

    public static T Read<T>()
        where T : new()
    {
        var path = Runtime.Current.Assets.PathOf($"settings/{typeof(T).Name}.json");
        if (!File.Exists(path))
        {
            Log.Warning($"[{typeof(T).Name}] Resources/{typeof(T).Name} 에셋을 찾을 수 없습니다. 기본값을 사용합니다.");
            return new T();
        }
        try
        {
            // A file that holds only the word null gives no object, hence the fallback.
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path), format) ?? new T();
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            Log.Warning($"[{typeof(T).Name}] The defaults serve, because the settings cannot be read: {error.Message}");
            return new T();
        }
    }
}
