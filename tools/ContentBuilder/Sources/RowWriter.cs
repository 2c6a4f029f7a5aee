/*
 * Writes rows as a JSON array in memory, with the public properties of TRow as fields. The
 * constructor opens the array, Add appends one object with its place, and Finish closes the array
 * and hands both over, so Finish comes last and only once.
 */
using System.Text.Json;

namespace ContentBuilder.Sources;

/// <summary>Collects the rows of tables that are not written by hand.</summary>
internal sealed class RowWriter<TRow>
    where TRow : struct, ITableRow
{
    private static readonly (string Name, Func<TRow, object?> Read)[] fields =
        [.. RowFields.Of(typeof(TRow)).Select(field => (field.Name, (Func<TRow, object?>)(row => field.GetValue(row))))];

    private readonly MemoryStream output = new();
    private readonly Utf8JsonWriter writer;
    private readonly List<Place> places = [];

    public RowWriter()
    {
        writer = new Utf8JsonWriter(output);
        writer.WriteStartArray();
    }

    public void Add(TRow row, Place place)
    {
        // Place n belongs to object n of the array, so the two must grow together.
        places.Add(place);
        writer.WriteStartObject();
        foreach (var (name, read) in fields)
        {
            // Zero, false and null match no case and are left out, but an empty string is written.
            // A property of any other type is left out too, so a new type needs its own case.
            switch (read(row))
            {
                case int value when value != 0:
                    writer.WriteNumber(name, value);
                    break;
                case Enum value when Convert.ToInt32(value) != 0:
                    writer.WriteNumber(name, Convert.ToInt32(value));
                    break;
                case float value when value != 0:
                    writer.WriteNumber(name, value);
                    break;
                case string value:
                    writer.WriteString(name, value);
                    break;
                case true:
                    writer.WriteBoolean(name, true);
                    break;
            }
        }
        writer.WriteEndObject();
    }

    public SourceTable Finish(string key)
    {
        writer.WriteEndArray();
        // The writer buffers; without this the stream could lack the end of the array.
        writer.Flush();
        return new SourceTable(key, output.ToArray(), places);
    }
}
