using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Balance;

/// <summary>
/// Writes rows as plain JSON: one on each line, enumerations by name, and fields in the order of the row type. Fields with 0, false or no
/// text are left out, because a missing field is read as just that.
/// </summary>
internal static class TableFile
{
    private static readonly JsonSerializerOptions texts = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Writes the file if its content has changed; true when it was written.</summary>
    public static bool Write(string path, IEnumerable<object> rows)
    {
        var lines = string.Join(",\n", rows.Select(Line));
        var text = lines == "" ? "[]\n" : $"[\n{lines}\n]\n";
        if (File.Exists(path) && File.ReadAllText(path) == text)
            return false;
        File.WriteAllText(path, text);
        return true;
    }

    private static string Line(object row)
    {
        var parts = row is Joined joined ? joined.Parts : [row];
        var fields = parts.SelectMany(part => part.GetType().GetProperties().Where(field => field.CanWrite).Select(field => (field.Name, Value: field.GetValue(part))))
            .Where(field => !IsNothing(field.Value))
            .DistinctBy(field => field.Name);
        return "  { " + string.Join(", ", fields.Select(field => $"\"{field.Name}\": {Value(field.Value!)}")) + " }";
    }

    private static bool IsNothing(object? value) =>
        value is null or "" or 0 or 0f or false || value is Enum && value.ToString() is "None" or "NON" or "0";

    private static string Value(object value) => value switch
    {
        bool => "true",
        string or Enum => JsonSerializer.Serialize(value.ToString(), texts),
        float number => Math.Round((decimal)number, 4).ToString("0.####", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}

/// <summary>One object in a file that is read as several row types. Fields that they have in common are written only once.</summary>
internal sealed record Joined(params object[] Parts);
