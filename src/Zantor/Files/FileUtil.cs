/*
 * Holds thin conversions between strings, UTF-8 bytes and JSON, on which AesText and GZip build.
 */
using System.Text;
using System.Text.Json;

namespace Zantor.Files;

/// <summary>Converts texts, bytes, files and records. <see cref="RecordJson"/> says how records become JSON.</summary>
public static class FileUtil
{
    public static byte[] ToBytes(string text) => Encoding.UTF8.GetBytes(text);

    public static string ToText(byte[] bytes)
    {
        ArgumentNullException.ThrowIfNull(bytes);
        return Utf8Text.Decode(bytes);
    }

    public static bool FileExists(string path) => File.Exists(path);

    public static void DeleteFile(string path)
    {
        // File.Delete accepts a missing file but throws when the folder is missing; this check
        // covers both.
        if (File.Exists(path))
            File.Delete(path);
    }

    public static string ToJson<T>(T value, bool indented) =>
        JsonSerializer.Serialize(value, indented ? RecordJson.Indented : RecordJson.Compact);

    /// <summary>
    /// The compact options also read indented JSON, as white space doesn't matter in parsing. The
    /// JSON literal null gives null for a class.
    /// </summary>
    public static T? FromJson<T>(string json) => JsonSerializer.Deserialize<T>(json, RecordJson.Compact);

    /// <summary>Reads table rows.</summary>
    public static T[]? FromJsonArray<T>(string json)
        where T : struct => (T[]?)new RowJson(typeof(T)).Read(ToBytes(json));
}
