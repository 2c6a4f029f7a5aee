using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Sdk.Delivery;

/// <summary>
/// Writes JSON in the form that the collectors, the servers of the game's maker, can read: compact, in the order of the entries, without escaping letters,
/// and with at least one digit after the decimal point. Also reads their answers.
/// </summary>
public static class JsonText
{
    private static readonly JsonSerializerOptions format = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new DecimalWriter() },
    };

    public static string Write(object? value) => JsonSerializer.Serialize(value, format);

    /// <summary>A number such as 15000.0 or 9.99, with a point in every language.</summary>
    public static string Write(decimal value)
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        return text.Contains('.', StringComparison.Ordinal) ? text : text + ".0";
    }

    /// <summary>The JSON object in a text; null when the text is anything else.</summary>
    public static JsonElement? ReadObject(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            return json.RootElement.ValueKind == JsonValueKind.Object ? json.RootElement.Clone() : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed class DecimalWriter : JsonConverter<decimal>
    {
        public override decimal Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetDecimal();

        public override void Write(Utf8JsonWriter writer, decimal value, JsonSerializerOptions options) => writer.WriteRawValue(JsonText.Write(value));
    }
}
