using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Sdk.Delivery;

/// <summary>
/// Writes JSON as the maker's collectors read it: compact, in the order of the entries, letters of all languages as they are,
/// and decimals with at least one digit after the point. And reads what they answer.
/// </summary>
public static class JsonText
{
    private static readonly JsonSerializerOptions format = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new DecimalWriter() },
    };

    public static string Write(object? value) => JsonSerializer.Serialize(value, format);

    /// <summary>As people read it, wherever they live: 15000.0, 9.99.</summary>
    public static string Write(decimal value)
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        return text.Contains('.', StringComparison.Ordinal) ? text : text + ".0";
    }

    /// <summary>The object that the text describes; null when it is something else, or no JSON.</summary>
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
