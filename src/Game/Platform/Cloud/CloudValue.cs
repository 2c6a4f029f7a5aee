using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Game.Platform.Cloud;

/// <summary>The values of a document in the cloud, and their form as text.</summary>
public static class CloudValue
{
    private const string Bytes = "$bytes";
    private const string Time = "$time";

    /// <summary>Write this value into a field to let the server fill in its own time.</summary>
    public static readonly object ServerTime = new();

    public static string Write(IReadOnlyDictionary<string, object?> fields)
    {
        using var stream = new MemoryStream();
        using (var writer = new Utf8JsonWriter(stream, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            Write(writer, fields);
        return Encoding.UTF8.GetString(stream.GetBuffer(), 0, (int)stream.Length);
    }

    /// <summary>Reads a document from its text. Throws a <see cref="JsonException"/> when the text is no document.</summary>
    public static Dictionary<string, object?> Read(string text)
    {
        using var document = JsonDocument.Parse(text);
        try
        {
            return ReadMap(document.RootElement);
        }
        catch (Exception error) when (error is InvalidOperationException or FormatException or ArgumentException)
        {
            throw new JsonException("The text holds what no document does", error);
        }
    }

    /// <summary>Returns a copy of the old map with the changes applied, also within nested maps.</summary>
    public static Dictionary<string, object?> Merge(IReadOnlyDictionary<string, object?>? old, IReadOnlyDictionary<string, object?> changes, object? serverTime)
    {
        var merged = old is null ? [] : new Dictionary<string, object?>(old);
        foreach (var (name, value) in changes)
        {
            merged[name] = value switch
            {
                _ when ReferenceEquals(value, ServerTime) => serverTime,
                IReadOnlyDictionary<string, object?> map => Merge(merged.GetValueOrDefault(name) as IReadOnlyDictionary<string, object?>, map, serverTime),
                int number => (long)number,
                _ => value,
            };
        }
        return merged;
    }

    private static void Write(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case long number:
                writer.WriteNumberValue(number);
                break;
            case int number:
                writer.WriteNumberValue(number);
                break;
            case double number:
                // Writes the number always with a decimal point, so that it is read as a double again, not as a long.
                writer.WriteRawValue(number.ToString("0.0################", CultureInfo.InvariantCulture));
                break;
            case byte[] bytes:
                writer.WriteStartObject();
                writer.WriteBase64String(Bytes, bytes);
                writer.WriteEndObject();
                break;
            case DateTime time:
                writer.WriteStartObject();
                writer.WriteNumber(Time, time.Ticks);
                writer.WriteEndObject();
                break;
            case IReadOnlyDictionary<string, object?> map:
                writer.WriteStartObject();
                foreach (var (name, member) in map)
                {
                    writer.WritePropertyName(name);
                    Write(writer, member);
                }
                writer.WriteEndObject();
                break;
            case System.Collections.IEnumerable list:
                writer.WriteStartArray();
                foreach (var element in list)
                    Write(writer, element);
                writer.WriteEndArray();
                break;
            default:
                throw new ArgumentException($"A document cannot hold a {value.GetType().Name}");
        }
    }

    private static object? Read(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number when element.GetRawText().Contains('.') => element.GetDouble(),
        JsonValueKind.Number => element.GetInt64(),
        JsonValueKind.Array => element.EnumerateArray().Select(Read).ToList(),
        _ when element.TryGetProperty(Bytes, out var bytes) => bytes.GetBytesFromBase64(),
        _ when element.TryGetProperty(Time, out var ticks) => new DateTime(ticks.GetInt64(), DateTimeKind.Utc),
        _ => ReadMap(element),
    };

    private static Dictionary<string, object?> ReadMap(JsonElement element) =>
        element.EnumerateObject().ToDictionary(member => member.Name, member => Read(member.Value));
}
